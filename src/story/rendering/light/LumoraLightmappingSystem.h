/*
 * Holds the parts that light places together, and offers a switch for the lightmaps.
 * LumoraLightmappingSystem owns the factories and handlers, and ShadeLook works on a handler that
 * it's given, which must outlive it.
 */
#pragma once
#include "DynamicLightmap.h"
#include "LightmappedProbes.h"
#include "LightmappedSceneController.h"
#include "PlaceShades.h"
#include "story/rendering/looks/ILooks.h"

struct ISceneObjectAnimationLogicRegistry;

class LumoraLightmappingSystem {
public:
    explicit LumoraLightmappingSystem(ISceneObjectAnimationLogicRegistry& logics);

private:
    // The order matters from here to lightmappedSceneHandler: each factory is passed by reference
    // to a later member, so it must be created earlier and destroyed later.
    DynamicLightmapRendererFactory rendererFactory_;
    DynamicLightmapFactory dynamicLightmapFactory_{rendererFactory_};
    LightmappedProbesController lightmappedProbesController_;

public:
    LightmappedSceneHandler lightmappedSceneHandler{dynamicLightmapFactory_};
};

// All lightmaps, for Looks.Switch and Looks.Print.
class ShadeLook final : public ILook {
public:
    ShadeLook(ILooks& looks, LightmappedSceneHandler& lightmaps) : lightmaps_(lightmaps) {
        looks.Add(*this);
    }
    std::string Name() const override { return "shade"; }
    void Switch(bool on) override { lightmaps_.SetShown(on); }
    std::vector<std::string> Describe() const override;

private:
    LightmappedSceneHandler& lightmaps_;
};
