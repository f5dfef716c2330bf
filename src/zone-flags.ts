// Read by the change detection's zone when it starts. Nothing here listens by `on…` properties, and the
// framework's elements need no change detection of their own.
Object.assign(window, { __Zone_disable_on_property: true, __Zone_disable_customElements: true });
