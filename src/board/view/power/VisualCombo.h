// A component of the visual board's node that shows one kind of combo of two power pieces. The
// rules never wait for it.
#pragma once
#include "board/attacks/IPowerComboSystem.h"
#include "board/combos/IComboLogic.h"
#include "board/game/GameBoard.h"
#include "board/view/board/VisualBoard.h"
#include "board/view/board/VisualPiece.h"
#include "foundation/fibers/fiber_runner.h"

template <class T> class VisualCombo : public VisualSystem, public IPlayingAnimation {
public:
    void Initialize(GameBoard& gameBoard, ::VisualBoard& visualBoard) override {
        visualBoard_ = &visualBoard;
        auto* const combos = gameBoard.GetSystem<IPowerComboSystem>();
        if (!combos) return;
        started_ = combos->ComboStarted.Connect([this](const ComboEventInfo& info) {
            if (auto* const combo = dynamic_cast<T*>(&info.logic)) ShowCombo(*combo, info.input);
        });
    }

    void OnUpdate() override { fiberRunner_.Step(); }
    bool IsPlaying() const override { return !fiberRunner_.IsDone(); }

protected:
    virtual void ShowCombo(T& combo, const ComboLogicInput& input) = 0;
    // Starts with the next OnUpdate. The routine may run longer than the combo, so it must take
    // what it needs by value.
    void Run(Routine routine) { fiberRunner_.Run(std::move(routine)); }
    ::VisualBoard& VisualBoard() const { return *visualBoard_; }

private:
    ::VisualBoard* visualBoard_ = nullptr;
    Connection started_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
