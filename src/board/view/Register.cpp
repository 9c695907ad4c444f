/*
 * Registers the factory of board facades under its interface, and the composer that queues the
 * preloading of board templates.
 */
#include "BoardPreWarm.h"
#include "VisualGameboardFacade.h"
#include "boot/di/Container.h"

void RegisterVisualBoards(Container& c) {
    c.AddClass<VisualGameboardFacadeFactory>("VisualGameboards")
        .As<IVisualGameboardFacadeFactory>();
    c.AddClass<GameBoardPreWarmSystemComposer, IBackgroundTaskRunner>(
        "GameBoardPreWarmSystemComposer");
}
