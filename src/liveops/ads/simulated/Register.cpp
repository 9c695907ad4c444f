/*
 * Makes the simulated ads known to the container, and registers the components that their views
 * consist of.
 */
#include "EditorAdProviders.h"
#include "EditorAdViews.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"

void RegisterSimulatedAds(Container& c) {
    // The types after SimulatedAds follow the order of its constructor's parameters.
    c.AddClass<SimulatedAds, IRewardedVideoPresenter, IInterstitialPresenter, IViewPresentation,
               Commands>("SimulatedAds");
}

void RegisterSimulatedAdsClasses() {
    RegisterComponent<EditorInterstitialView>("EditorInterstitialView");
    RegisterComponent<EditorRewardedVideoView>("EditorRewardedVideoView");
    RegisterComponent<TownFilms>("TownFilms");
}
