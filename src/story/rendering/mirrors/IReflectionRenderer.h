// Changes the picture in a mirror after it has been drawn.
#pragma once
#include <vector>

class Camera;
class Target;
struct IDeviceTier;

struct IReflectionRenderer {
    virtual ~IReflectionRenderer() = default;
    virtual void PostRender(IDeviceTier& deviceTier, Camera& camera, const Target& picture) = 0;
};

struct IReflectionRendererRegistry {
    virtual ~IReflectionRendererRegistry() = default;
    virtual void AddRenderer(IReflectionRenderer& renderer) = 0;
    virtual const std::vector<IReflectionRenderer*>& Renderers() const = 0;
};
