// While the player signs in with the browser, shows a view that lets them cancel.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

class SigninBrowser;
struct IViewPresentation;

class WayBackView : public GenericView {
public:
    void Actions(ActionList& a) override {
        a("InvokeCancel", [this] { CancelClicked.Raise(); });
    }
    Event<> CancelClicked;
};

class CancelSigninController {
public:
    CancelSigninController(SigninBrowser& browser, IViewPresentation& presentation);

private:
    Fiber fiber_;
    const Connection opened_;
};
