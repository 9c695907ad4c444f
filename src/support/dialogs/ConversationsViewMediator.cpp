#include "ConversationsViewMediator.h"

#include "ui/views/stack/ShowUntil.h"

namespace support {
Routine ConversationsViewMediator::WaitUntilAnswered(Ref<UIView> view,
                                                     std::function<bool()> isAnswered) {
    co_yield OnExit([view] {
        if (view) view->Close(0);
    });
    co_yield ::WaitUntilAnswered(Ref<IView>(view), [view, isAnswered = std::move(isAnswered)] {
        return isAnswered() || view->IsClosing();
    });
}
}  // namespace support
