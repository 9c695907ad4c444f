// Beside the visual board: draws one kind of combo of two power pieces. The rules never wait for
// it.
#pragma once
#include "board/combos/IComboLogic.h"
#include "board/game/GameBoard.h"
#include "board/power/IPowerComboSystem.h"
#include "board/view/board/VisualBoard.h"
#include "foundation/fibers/fiber_runner.h"

template <class T> class VisualCombo : public VisualSystem {
public:
    void Initialize(GameBoard& gameBoard, ::VisualBoard& visualBoard) override {
        visualBoard_ = &visualBoard;
        auto* const combos = gameBoard.GetSystem<IPowerComboSystem>();
        if (!combos) return;
        started_ = combos->ComboStarted.Connect([this](const ComboEventInfo& info) {
            if (auto* const combo = dynamic_cast<T*>(&info.logic))
                fiberRunner_.Run(RunVisualCombo(*combo, info.input));
        });
    }

    void OnUpdate() override { fiberRunner_.Step(); }

protected:
    // Called when the combo starts. The routine takes what it needs by value: it may outlast the
    // combo.
    virtual Routine RunVisualCombo(T& combo, const ComboLogicInput& input) = 0;
    ::VisualBoard& VisualBoard() const { return *visualBoard_; }

private:
    ::VisualBoard* visualBoard_ = nullptr;
    Connection started_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
