#include "Waiting.h"

#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "ui/languages/L.h"

namespace tournaments {
static Routine Await(ISharedViewControllersFactory* dialogs, Routine work) {
    constexpr float untilSpinner = 0.3f;  // it is seen as much later
    const std::shared_ptr<ISpinnerViewController> spinner = dialogs->CreateSpinnerViewController();
    const auto isShown = std::make_shared<bool>(false);
    co_yield OnExit([spinner, isShown] {
        if (*isShown) spinner->CloseView();
    });
    Fiber asking(std::move(work), FiberBucket::Manual);
    for (float waited = 0; asking.Step(); waited += frameClock.unscaledStep) {
        if (waited > untilSpinner && !std::exchange(*isShown, true))
            spinner->ShowView(L::Get("Please wait"));
        co_yield NextStep;
    }
}

Routine WithSpinner(ISharedViewControllersFactory& dialogs, Routine work) {
    return Await(&dialogs, std::move(work));
}
}  // namespace tournaments
