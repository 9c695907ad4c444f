// The screen in which the player chooses how something looks. The place shows each change at once.
// All changes are made to a copy of the stored choices, which is saved when the flow ends, even if
// it's cut short.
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

    OpenedBy GetOpenedBy() const;
    // ---- what is on screen
    bool CreateView();
    void ShowTabs();
    void ShowForcedTabs();
    void Show(const SharedCustomizable& customizable);
    void ShowCurrent();
    void PreselectNothing(const ICustomizable& customizable);
    bool CanAcceptNothing() const;
    OptionalId InitialFocus(const ICustomizable& customizable) const;  // the lists scroll to it
    void HideCamerasBelow();
    void ShowCamerasBelow();
    void RemoveView();
    void End();
    // ---- what the player does
    void ConnectEvents();
    void Accept();
    Routine RunChoice();
    void SaveNow();
    Routine ValidateSelection(EnumeratorResult<bool> didPass);
    void ApplySelection();
    Routine AnimateChoice();
    Routine Leave();

    bool IsCustomizableValid(const ICustomizable& customizable) const;
    SharedCustomizable GetNextForcedCustomizable() const;  // null if all have been chosen
    ChosenCustomization ChoiceOf(SharedCustomizable customizable, OptionalId variationId) const;

    const ChooseCustomizationFlowServices services_;
    const SharedCustomizable initialCustomizable_;
    ChooseCustomizationFlowParameters parameters_;

    Ref<IChooseCustomizationView> view_;
    Ref<IView> shownView_;  // view_ as an IView
    std::shared_ptr<const IChoosableCustomizable> current_;
    std::shared_ptr<ICustomizationSnapshot> snapshot_;  // taken when current_ was shown
    std::vector<Ref<Camera>> hiddenCameras_;

    bool isWaitingForChoice_ = false;
    bool isPreviewing_ = false;  // the player hasn't accepted what is shown
    // The game selected "nothing", and the player hasn't tapped a variation since.
    bool isNothingPreselected_ = false;
    Answer answer_ = Answer::None;
    SharedCustomizable next_;  // the tab that was tapped, or the story's next choice
    bool wasAcceptPressed_ = false;
    std::vector<Connection> connections_;
    Connection firstVariationChange_;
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
