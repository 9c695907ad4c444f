// Without input, the game only draws some of its frames. Things that the player watches in motion
// can ask for all of them:
//
//   struct GiftsRain : IDynamicFPSContextProvider { bool RequireHighFPS() const override; … };
//   registry.RegisterContextProvider(giftsRain);
//
// In a template, it's enough to add the component HighPerformanceUIElement to what moves.
#pragma once

struct IDynamicFPSContextProvider {
    virtual ~IDynamicFPSContextProvider() = default;
    virtual const char* Name() const = 0;  // for developers
    virtual bool RequireHighFPS() const = 0;
};

struct IDynamicFPSContextProviderRegistry {
    virtual ~IDynamicFPSContextProviderRegistry() = default;
    // Providers can't be removed again.
    virtual void RegisterContextProvider(const IDynamicFPSContextProvider& provider) = 0;
};
