/*
 * Connects the skip buttons to ISkipController and to the scenes that hide or show them. Two
 * conditions are kept apart: whether there's anything to skip switches the node of the newest
 * button, while the flag in the model switches the visible part of each button. A click counts
 * only if both are true. The flag becomes true whenever a scene is about to run, and a record can
 * change it after that.
 */
#include "SkipButton.h"

#include "ICutsceneEvents.h"
#include "ISkipController.h"

SkipButtonHandler::SkipButtonHandler(ISkipController& skipController,
                                     ISkipButtonModel& skipButtonModel,
                                     ICutsceneEvents& cutsceneEvents)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      skipController_(skipController),
      skipButtonModel_(skipButtonModel),
      skipEnabledChanged_(
          skipController.OnSkipEnabledChanged.Connect([this] { RefreshButtonStates(); })),
      buttonEnabledChanged_(skipButtonModel.IsSkipButtonEnabledChanged.Connect([this] {
          for (const Instance& instance : buttonInstances_) UpdateVisuals(*instance.button);
      })),
      cutsceneWillRun_(cutsceneEvents.CutsceneWillRun.Connect(
          [&skipButtonModel](Cutscene&) { skipButtonModel.SetSkipButtonEnabled(true); })) {}

void SkipButtonHandler::InitializeComponent(SkipButton& component) {
    // The connection is kept in the entry, so it goes away together with it.
    buttonInstances_.push_back(
        {&component, component.SkipClicked.Connect([this] { ComponentOnSkipClicked(); })});
    UpdateVisuals(component);
    // Goes through all buttons, because the one that was newest until now has to be switched off.
    RefreshButtonStates();
}

void SkipButtonHandler::TeardownComponent(SkipButton& component) {
    std::erase_if(buttonInstances_,
                  [&component](const Instance& one) { return one.button == &component; });
    // If buttons A and B exist and B goes, A is the last one again and comes back, provided
    // there's something to skip.
    RefreshButtonStates();
}

void SkipButtonHandler::RefreshButtonStates() {
    // The list can't be empty where back() is called, since the loop body runs only for an
    // existing entry.
    for (const Instance& instance : buttonInstances_)
        instance.button->Owner().SetActive(&instance == &buttonInstances_.back() &&
                                           skipController_.SkipEnabled());
}

void SkipButtonHandler::UpdateVisuals(SkipButton& skipButton) const {
    skipButton.SetVisible(skipButtonModel_.IsSkipButtonEnabled());
}

void SkipButtonHandler::ComponentOnSkipClicked() {
    // RequestSkip only checks whether there's something to skip, so a button that the scene has
    // hidden must be ruled out here.
    if (skipController_.SkipEnabled() && skipButtonModel_.IsSkipButtonEnabled())
        skipController_.RequestSkip();
}

Routine ToggleSkipButtonActionLogic::Run(const ToggleSkipButtonActionData& data, ActionRun&) {
    // Without a config, records may change the button. Only a config that says false makes them do
    // nothing.
    const auto config = configGetter_.Get();
    if (!config || config->CutsceneToggleSkipButtonEnabled)
        skipButtonModel_.SetSkipButtonEnabled(data.SkipButtonEnabled);
    // Nothing is waited for, but this makes the method a coroutine, as Routine requires.
    co_return;
}
