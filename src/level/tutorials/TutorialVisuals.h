// Shows the steps of a level's tutorial in a view, which opens with the first step.
#pragma once
#include "ITutorialVisualsFactory.h"
#include "engine/node/component.h"
#include "ui/views/masks/TutorialHighlightElementController.h"

class TutorialView;
struct IDeviceTier;
struct IViewPresentation;

class TutorialVisuals : public ITutorialVisuals {
public:
    // Keeps references to all three, so they must outlive this object.
    TutorialVisuals(IViewPresentation& viewPresentation, IGameboardFacade& gameboard,
                    ITutorialHighlightElementController& tutorialHighlightElementController)
        : viewPresentation_(viewPresentation),
          gameboard_(gameboard),
          tutorialHighlightElementController_(tutorialHighlightElementController) {}

    // Must come before the calls that show something. It can be repeated for each step without a
    // Clear in between.
    void Initialize(const TutorialStepData& step) override;
    // A second call in a row finds no view and returns.
    void Clear() override;
    void ShowInputAnimation(const std::vector<Coord>& inputMask,
                            TutorialInputAnimation animation) override;
    void HideInputAnimation() override;
    Routine ShowDialog(std::string text, DialogPosition position) override;
    Routine HideDialog() override;
    // Takes its lists by value, as the names of the elements are moved on to the highlight
    // controller.
    Routine ShowHighlightOverlay(std::vector<Coord> focusedCells,
                                 std::vector<std::string> highlightUIElements) override;
    Routine HideHighlightOverlay() override;
    void ShowArrow(Coord cell, ArrowDirection direction) override;
    void ShowArrow(const std::string& targetUIElement, ArrowDirection direction) override;
    void HideArrow() override;

private:
    IViewPresentation& viewPresentation_;
    IGameboardFacade& gameboard_;
    // Shared by all objects from the same factory, so the elements set through one of them replace
    // those set through another.
    ITutorialHighlightElementController& tutorialHighlightElementController_;
    // Empty before the first Initialize and after Clear.
    Ref<TutorialView> view_;
};

class TutorialVisualsFactory : public ITutorialVisualsFactory {
public:
    TutorialVisualsFactory(IViewPresentation& viewPresentation,
                           ITutorialHighlightElementController& tutorialHighlightElementController)
        : viewPresentation_(viewPresentation),
          tutorialHighlightElementController_(tutorialHighlightElementController) {}
    // The caller owns the result, which refers to the gameboard and must not outlive it.
    std::unique_ptr<ITutorialVisuals> Create(IGameboardFacade& gameboard) override;

private:
    IViewPresentation& viewPresentation_;
    ITutorialHighlightElementController& tutorialHighlightElementController_;
};

// Must live as long as the factory and the objects it creates are in use, because they refer to
// highlightElements.
struct TutorialVisualsSystem {
    TutorialVisualsSystem(IDeviceTier& deviceTier, IViewPresentation& viewPresentation);

    // Stays above the factory, which keeps a reference to it: members are constructed in this
    // order and destroyed in reverse.
    TutorialHighlightElementController highlightElements;
    TutorialVisualsFactory tutorialVisualsFactory;
};
