export { TRY_AGAIN } from '../../navigation/page-actions';
