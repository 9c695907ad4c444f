// Base classes for all kinds of steps. All references must be valid until the routine ends.
#pragma once
#include "ITutorialStepLogic.h"

template <class T> class TutorialStepLogic : public ITutorialStepLogic {
public:
    const std::type_info& StepType() const final { return typeid(T); }

    std::string FindStepProblem(const TutorialStepData& data, IGameBoard& board) const final {
        return FindProblem(dynamic_cast<const T&>(data), board);
    }

    Routine Run(const TutorialStepData& data, TutorialStage& stage) const final {
        return Begin(this, &dynamic_cast<const T&>(data), &stage);
    }

protected:
    virtual std::string FindProblem(const T& data, IGameBoard& board) const = 0;
    virtual Routine Play(const T* data, TutorialStage* stage) const = 0;

private:
    static Routine Begin(const TutorialStepLogic* self, const T* data, TutorialStage* stage) {
        stage->visuals.Initialize(*data);
        co_yield self->Play(data, stage);
    }
};

namespace TutorialOverlay {
// Returns why the step is impossible if the board lacks a cell of its input mask, otherwise an
// empty string.
std::string FindMissingCell(const TutorialStepWithOverlay& data, IGameBoard& board);

// Darkens the screen except for some cells and elements, and shows the step's text.
Routine Show(const TutorialStepWithOverlay& data, std::vector<Coord> cells,
             std::vector<std::string> elements, ITutorialVisuals& visuals);
Routine Hide(ITutorialVisuals& visuals);

// Shows the overlay while the inner routine runs. If the step has an input mask, also shows the
// hand, and only the cells of the mask may be touched.
Routine RunWithOverlay(Routine inner, const TutorialStepWithOverlay* data, TutorialStage* stage);
}  // namespace TutorialOverlay

template <class T> class TutorialStepWithOverlayLogic : public TutorialStepLogic<T> {
protected:
    std::string FindProblem(const T& data, IGameBoard& board) const override {
        return TutorialOverlay::FindMissingCell(data, board);
    }

    Routine Play(const T* data, TutorialStage* stage) const final {
        return TutorialOverlay::RunWithOverlay(WaitForAction(stage), data, stage);
    }

    virtual Routine WaitForAction(TutorialStage* stage) const = 0;
};
