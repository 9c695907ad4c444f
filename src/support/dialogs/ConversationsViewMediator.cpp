#include "ConversationsViewMediator.h"

#include "ui/views/stack/ShowUntil.h"

namespace support {
Routine ConversationsViewMediator::UntilAnswered(Ref<UIView> view,
                                                 std::function<bool()> isAnswered) {
    co_yield OnExit([view] {
        if (view) view->Close(0);
    });
    co_yield ::UntilAnswered(Ref<IView>(view), [view, isAnswered = std::move(isAnswered)] {
        return isAnswered() || view->IsClosing();
    });
}
}  // namespace support
