import { Component, OnInit, inject } from '@angular/core';
import { ModalPage } from '../../navigation/modal-pages';
import { PAGE_PARTS } from '../../navigation/page-parts';
import { PrivacyPolicy } from './privacy-policy';
import { UserAgreement } from './user-agreement';

type Answer = { operation: 'agree' | 'cancel' };

/** Asks for the consent to the privacy policy and the user agreement at the first start; shows either text later. */
@Component({
  selector: 'page-privacy',
  imports: [PAGE_PARTS, PrivacyPolicy, UserAgreement],
  templateUrl: './privacy.html',
  styleUrl: './privacy.scss',
})
export class PrivacyPage implements OnInit {
  /** Waits for the answer; absent when the settings open a text. */
  private readonly question = inject<ModalPage<Answer>>(ModalPage, { optional: true });
  readonly backgroundImage = 'assets/imgs/background/login_bg.jpg';

  /** 0: the question, 1: the privacy policy, 2: the user agreement. */
  showDetail: string | number = '0';
  /** The texts lead back to the question. */
  firstRun = false;

  ngOnInit() {
    this.showDetail = String(this.showDetail);
    this.firstRun = this.showDetail === '0';
  }

  agree() {
    void this.question?.close({ operation: 'agree' });
  }

  disagree() {
    void this.question?.close({ operation: 'cancel' });
  }
}
