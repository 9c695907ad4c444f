#include "LocationSwitchAutoTransitions.h"

#include "story/locations/ILocationSwitcherEvents.h"

LocationSwitchAutoTransitions::LocationSwitchAutoTransitions(
    ILocationSwitcherEvents& switcherEvents, ITransitionController& transitionController)
    : prepareTransitions_(switcherEvents.SwitchPrepareTransitions.Connect(
          [&transitionController](LocationSwitcherEventData& eventData) {
              using enum TransitionViewType;
              eventData.TransitionInAnimation =
                  transitionController.ShowTransitionView(Logo, "", "", Animate::Yes);
              eventData.TransitionOutAnimation = transitionController.RemoveTransitionView(
                  Logo, Animate::Yes, ITransitionController::MoveToFront::No);
          })) {}
