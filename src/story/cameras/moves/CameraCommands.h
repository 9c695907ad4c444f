// Console commands that print where the location camera is, and move it.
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
    std::unique_ptr<ICustomizationCameraAnimator> flight_;  // null unless the camera has flown away
    std::unique_ptr<IShiftCameraAnimator> shift_;
};
