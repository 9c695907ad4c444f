// The commands "Reveal.Play", which plays a reveal as scenes do, and "Reveal.Print".
#pragma once
#include "foundation/fibers/fiber.h"
#include "foundation/values/optional_id.h"
#include "story/reveals/byhand/InteractiveChangeCustomizationAction.h"

#include <string>

class Commands;
class RevealCharacterController;
class RevealOverlayController;
struct ICustomizablesRegistry;
struct ICustomizationModel;
struct ICustomizationTransitionAnimatorFactoryController;
struct ICustomizationTransitionController;
struct IPauseController;
struct IPropVisualizerController;
struct ISecondaryLocationCamera;
struct IViewStack;

struct RevealCommandServices {
    RevealCommandServices(ICustomizablesRegistry& customizables, ICustomizationModel& model,
                          ICustomizationTransitionController& transitions,
                          IPropVisualizerController& props, const RevealOverlayController& overlay,
                          const RevealCharacterController& copies,
                          const ISecondaryLocationCamera& camera, const IPauseController& pause,
                          const IViewStack& views)
        : customizables(customizables),
          model(model),
          transitions(transitions),
          props(props),
          overlay(overlay),
          copies(copies),
          camera(camera),
          pause(pause),
          views(views) {}

    ICustomizablesRegistry& customizables;
    ICustomizationModel& model;
    ICustomizationTransitionController& transitions;
    IPropVisualizerController& props;
    const RevealOverlayController& overlay;
    const RevealCharacterController& copies;
    const ISecondaryLocationCamera& camera;
    const IPauseController& pause;
    const IViewStack& views;
};

class RevealCommands {
public:
    RevealCommands(Commands& commands, const RevealCommandServices& services);

private:
    Routine Play(std::string id, std::string variation, std::string effect);
    void Print() const;

    Commands& commands_;
    const RevealCommandServices services_;
    InteractiveChangeCustomizationActionData
        interactiveAction_;  // the record that a scene would have
    Fiber effect_;
};
