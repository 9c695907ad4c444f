#include "full_screen_commands.h"

#include "foundation/console/commands.h"
#include "foundation/fibers/fiber.h"
#include "full_screen.h"

namespace {
Routine UntilTerminated(std::shared_ptr<Fiber> fiber) {
    while (!fiber->IsTerminated()) co_yield NextStep;
}
}  // namespace

void AddFullScreenCommands(Commands& commands, IFullScreenManager& manager) {
    const auto change = std::make_shared<Fiber>();  // a new change cancels the one in progress
    commands.Add("FullScreenManager.ChangeToSameScreen",
                 "Triggers the transition to the same screen to trigger placements as if it was "
                 "going in and out of a level",
                 [change, &manager] {
                     change->Start(manager.ChangeToSameScreen());
                     return UntilTerminated(change);
                 });
}
