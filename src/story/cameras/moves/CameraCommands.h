// Shows where the location camera stands, and flies with it.
#pragma once
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

class Commands;
struct ICustomizableVisualizerRegistry;
struct ICustomizationCameraAnimator;
struct ICustomizationCameraAnimatorFactory;
struct ILocationCamera;
struct IShiftCameraAnimator;

class CameraCommands {
public:
    CameraCommands(Commands& commands, ILocationCamera& camera,
                   ICustomizationCameraAnimatorFactory& animators,
                   const ICustomizableVisualizerRegistry& visualizers);
    ~CameraCommands();

private:
    void Print() const;
    Routine Fly(std::string id);
    Routine FlyBack();

    Commands& commands_;
    ILocationCamera& camera_;
    ICustomizationCameraAnimatorFactory& animators_;
    const ICustomizableVisualizerRegistry& visualizers_;
    std::unique_ptr<ICustomizationCameraAnimator> flight_;  // from the first flight until it's back
    std::unique_ptr<IShiftCameraAnimator> shift_;
};
