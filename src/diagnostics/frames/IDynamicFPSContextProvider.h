// A machine that nobody touches draws only some of its frames. What moves before the player's eyes
// asks for all of them:
//
//   struct GiftsRain : IDynamicFPSContextProvider { bool RequireHighFPS() const override; … };
//   registry.RegisterContextProvider(giftsRain);
//
// On a screen it's enough to write the component HighPerformanceUIElement beside what moves.
#pragma once

struct IDynamicFPSContextProvider {
    virtual ~IDynamicFPSContextProvider() = default;
    virtual const char* Name() const = 0;  // for developers
    virtual bool RequireHighFPS() const = 0;
};

struct IDynamicFPSContextProviderRegistry {
    virtual ~IDynamicFPSContextProviderRegistry() = default;
    virtual void RegisterContextProvider(
        const IDynamicFPSContextProvider& provider) = 0;  // for good
};
