#include "NoVisualBoard.h"
#include "VisualGameboardFacade.h"
#include "boot/di/Container.h"

void RegisterVisualBoards(Container& c) {
    c.AddClass<NoVisualBoardFactory>("NoVisualBoards").As<IVisualBoardFactory>();
    c.AddClass<VisualGameboardFacadeFactory, IVisualBoardFactory>("VisualGameboards")
        .As<IVisualGameboardFacadeFactory>();
}
