// A level session consists of steps, and features register factories for them. The first factory
// that supports the level's context creates the step. Without one, most steps do nothing.
//
// Everything that a step's routines get by reference lives until the session has ended.
#pragma once
#include <memory>

class LevelPlayingContext;

template <class Step> struct ILevelStepFactory {
    virtual ~ILevelStepFactory() = default;
    virtual bool SupportsContext(const LevelPlayingContext& context) const = 0;
    virtual std::unique_ptr<Step> Create(const LevelPlayingContext& context) = 0;
};

// Factories are asked in the order of registration.
template <class Factory> struct ILevelStepFactoryRegistry {
    virtual ~ILevelStepFactoryRegistry() = default;
    virtual void Register(Factory& factory) = 0;
};
