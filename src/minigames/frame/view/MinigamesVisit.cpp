#include "MinigamesVisit.h"

#include "foundation/flows/run_flow.h"
#include "minigames/frame/IMinigamesClientUIProvider.h"

bool MinigamesVisit::Begin(const MinigamesVisitServices& services, std::shared_ptr<IFlow> inside) {
    if (services.flowStack.IsFlowInStack<MinigamesVisit>()) return false;
    services.flowStack.Push(std::make_shared<MinigamesVisit>(services, std::move(inside)));
    return true;
}

// The inner flow starts and ends with the screen covered. The main screen uncovers it again.
Routine MinigamesVisit::Run() {
    co_yield services_.clientUIProvider.ShowTransition();
    co_yield services_.fullScreenManager.Push(shared_from_this());
    co_yield RunFlow(innerFlow_);
    co_yield services_.clientUIProvider.ShowTransition();
    co_yield services_.fullScreenManager.Pop();
}
