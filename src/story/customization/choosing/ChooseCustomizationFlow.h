// The screen in which the player chooses how something looks. All of it happens on a copy of what
// is stored, so that each touch shows in the place; the copy is kept when the flow ends, however.
#pragma once
#include "IChooseCustomizationFlowEvents.h"
#include "IChooseCustomizationFlowFactory.h"
#include "engine/node/object.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/flows/flow.h"

class Camera;
struct ICachedPropVariationLoader;
struct IChoosableCustomizable;
struct IChoosableCustomizableFactory;
struct IChooseCustomizationView;
struct IChosenCustomizationValidator;
struct ICustomizableVariationButtonFactory;
struct ICustomizationModel;
struct ICustomizationSnapshot;
struct ICustomizationSnapshotFactory;
struct ICustomizationTransitionController;
struct IOutfitsCustomizationModel;
struct IPropVisualizerController;
struct IView;
struct IViewFocusAnimatorController;
struct IViewStack;

struct ChooseCustomizationFlowServices {
    IChooseCustomizationFlowEvents& events;
    IViewStack& viewStack;
    ICustomizationModel& customizationModel;
    IPropVisualizerController& propVisualizerController;
    ICachedPropVariationLoader& cachedPropVariationLoader;
    ICustomizationTransitionController& transitionController;
    IViewFocusAnimatorController& viewFocusAnimatorController;
    ICustomizationSnapshotFactory& snapshotFactory;
    ICustomizableVariationButtonFactory& customizableVariationButtonFactory;
    IChosenCustomizationValidator& chosenCustomizationValidator;
    IChoosableCustomizableFactory& choosableCustomizableFactory;
    const IOutfitsCustomizationModel& outfitsModel;
};

class ChooseCustomizationFlow final : public IFlow {
public:
    ChooseCustomizationFlow(const ChooseCustomizationFlowServices& services,
                            SharedCustomizable customizable,
                            ChooseCustomizationFlowParameters parameters);
    Routine Run() override;

private:
    enum class Answer { None, Cancelled, Accepted };

    OpenedBy WhoOpened() const;
    // ---- what is on screen
    bool CreateView();
    void ShowTabs();
    void ShowForcedTabs();
    void Show(const SharedCustomizable& customizable);
    void ShowChosen();
    void TakeNothing(const ICustomizable& customizable);
    bool CanTakeNothing() const;
    OptionalId WhereToBegin(const ICustomizable& customizable) const;  // the lists scroll there
    void HideCamerasBelow();
    void ShowCamerasBelow();
    void RemoveView();
    void End();
    // ---- what the player does
    void Listen();
    void Accept();
    Routine Choose();
    Routine ValidateSelection(EnumeratorResult<bool> didPass);
    void ApplySelection();
    Routine AnimateChoice();
    Routine Leave();

    bool IsCustomizableValid(const ICustomizable& customizable) const;
    SharedCustomizable GetNextForcedCustomizable() const;  // none: all have a choice
    ChosenCustomization ChoiceOf(SharedCustomizable customizable, OptionalId variationId) const;

    const ChooseCustomizationFlowServices s_;
    const SharedCustomizable initialCustomizable_;
    ChooseCustomizationFlowParameters parameters_;

    Ref<IChooseCustomizationView> view_;
    Ref<IView> shown_;  // the same one, as views are known
    std::shared_ptr<const IChoosableCustomizable> current_;
    std::shared_ptr<ICustomizationSnapshot> snapshot_;  // as it was when it came on screen
    std::vector<Ref<Camera>> hiddenCameras_;

    bool isAsked_ = false;
    bool isTryingOn_ = false;       // what is shown isn't his choice yet
    bool isNothingTicked_ = false;  // by the game, and he hasn't touched anything since
    Answer answer_ = Answer::None;
    SharedCustomizable next_;  // its tab was tapped
    bool goesToNextForced_ = false;
    std::vector<Connection> touches_;
    Connection firstTouch_;
};

class ChooseCustomizationFlowFactory final : public IChooseCustomizationFlowFactory {
public:
    explicit ChooseCustomizationFlowFactory(const ChooseCustomizationFlowServices& services)
        : services_(services) {}
    std::shared_ptr<IFlow> CreateFlow(SharedCustomizable customizable,
                                      ChooseCustomizationFlowParameters parameters) override {
        return std::make_shared<ChooseCustomizationFlow>(services_, std::move(customizable),
                                                         std::move(parameters));
    }

private:
    const ChooseCustomizationFlowServices services_;
};
