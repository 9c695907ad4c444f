// Shows the screens of customer support. The constant "name" of each view class is the name of its
// template.
#pragma once
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/toolkit/views/UIView.h"

namespace support {
class ConversationsViewMediator {
public:
    explicit ConversationsViewMediator(IUIViewManager& viewManager) : viewManager_(viewManager) {}

    // Creates a new view each time.
    template <class View> Ref<View> Show() {
        const SharedViewState state =
            viewManager_.ShowViewFromPrefab(std::string("UserSupport/") + View::name);
        return dynamic_cast<View&>(*state->View());
    }

    // Waits for the answer, or until the view is closed in any other way, and closes it.
    static Routine WaitUntilAnswered(Ref<UIView> view, std::function<bool()> isAnswered);
    static Routine WaitUntilClosed(Ref<UIView> view) {
        return WaitUntilAnswered(std::move(view), [] { return false; });
    }

private:
    IUIViewManager& viewManager_;
};
}  // namespace support
