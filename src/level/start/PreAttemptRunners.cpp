#include "PreAttemptRunners.h"

#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardFacade.h"

namespace {
Routine NothingToDo() { co_return; }

struct ClosedBoard : IPreAttemptRunner {
    Routine Run(ILevelInfo&, const PreAttemptData&, IGameboardFacade& gameboard,
                IGameViewController&, IGameboardViewController&, const LevelPlayConfig&) override {
        gameboard.BoardInput().DisableInput();
        return NothingToDo();
    }
};
}  // namespace

std::unique_ptr<IPreAttemptRunner> PreAttemptRunnerFactories::Create(
    const ILevelInfo& playFlowInfo) {
    for (IPreAttemptRunnerFactory* const factory : factories_)
        if (factory->IsValid(playFlowInfo)) return factory->Create(playFlowInfo);
    return std::make_unique<ClosedBoard>();
}
