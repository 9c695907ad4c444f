// A visit to a level is made of steps. Modules register what makes them; the first factory that
// supports the level's context does, and without one the step does nothing.
//
// What a step's routines get by reference lives until the session has ended.
#pragma once
#include <memory>

class LevelPlayingContext;

template <class Step> struct ILevelStepFactory {
    virtual ~ILevelStepFactory() = default;
    virtual bool SupportsContext(const LevelPlayingContext& context) const = 0;
    virtual std::unique_ptr<Step> Create(const LevelPlayingContext& context) = 0;
};

// Asked in this order.
template <class Factory> struct ILevelStepFactoryRegistry {
    virtual ~ILevelStepFactoryRegistry() = default;
    virtual void Register(Factory& factory) = 0;
};
