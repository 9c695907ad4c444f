// Puts the screens of customer support before the player. Each has a template of its class's name.
#pragma once
#include "ui/toolkit/views/IViewPresenter.h"
#include "ui/toolkit/views/UIView.h"

namespace support {
class ConversationsViewMediator {
public:
    explicit ConversationsViewMediator(IUIViewManager& viewManager) : viewManager_(viewManager) {}

    // A new one each time.
    template <class View> Ref<View> Show() {
        const SharedViewState state =
            viewManager_.ShowViewFromPrefab(std::string("UserSupport/") + View::name);
        return dynamic_cast<View&>(*state->View());
    }

    // Ends with the answer, or when the view closes in any other way, and closes it.
    static Routine UntilAnswered(Ref<UIView> view, std::function<bool()> isAnswered);
    static Routine UntilClosed(Ref<UIView> view) {
        return UntilAnswered(std::move(view), [] { return false; });
    }

private:
    IUIViewManager& viewManager_;
};
}  // namespace support
