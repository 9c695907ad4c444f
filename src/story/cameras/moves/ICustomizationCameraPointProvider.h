// Finds where the camera should stand to show something that the player can customize.
#pragma once

struct ICameraPoint;
struct ICustomizableVisualizer;

struct ICustomizationCameraPointProvider {
    virtual ~ICustomizationCameraPointProvider() = default;
    virtual ICameraPoint* TryGetCameraPoint(ICustomizableVisualizer& visualizer) = 0;
};

// The first provider that returns a camera point wins.
struct ICustomizationCameraPointProviderRegistry {
    virtual ~ICustomizationCameraPointProviderRegistry() = default;
    virtual void Register(ICustomizationCameraPointProvider& provider) = 0;
};
