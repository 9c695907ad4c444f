/*
 * Makes the classes for the episode screens known in two places. The container gets the services,
 * factories and handlers, each with the types it depends on. The component registry gets the
 * classes that sit on nodes, each under a name.
 */
#include "DesaturatedImage.h"
#include "EpisodeChooseTaskButton.h"
#include "EpisodeFlowButtons.h"
#include "EpisodesButton.h"
#include "EpisodesFlow.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "ui/views/canvas/ViewStackWidget.h"

void RegisterEpisodesView(Container& c) {
    // The types stand in the same order as the struct's fields. A new service has to be added in
    // both places.
    c.AddClass<EpisodesFlowServices, IEpisodeModel, IViewStack, IViewStackWidgetController,
               ISwitchEpisodeFlowFactory, IEpisodeProgressionModel, IEpisodesDownloader>(
         "EpisodesFlowServices")
        .As<EpisodesFlowServices>();
    c.AddClass<EpisodesFlowFactory, EpisodesFlowServices>("EpisodesFlowFactory")
        .As<IEpisodesFlowFactory>();
    // Registered without an interface, like the handlers below: they act on components and events,
    // and no class here asks for them.
    c.AddClass<EpisodesButtonController, IFlowStack, IEpisodesFlowFactory,
               IEpisodeProgressionModel>("EpisodesButtonController");
    c.AddClass<CurrentEpisodeCharacterIconHandler, IEpisodeModel>(
        "CurrentEpisodeCharacterIconHandler");
    // Needs no interface either, since its constructor enters it in the registry it's given.
    c.AddClass<EpisodeChooseTaskButtonFactory, IFirstTaskEvaluator, IEpisodeModel,
               IEpisodeProgressionModel, IChooseTaskButtonFactoryRegistry>(
        "EpisodeChooseTaskButtonFactory");
}

void RegisterEpisodeFlowButtons(Container& c) {
    c.AddClass<EpisodeFlowButtonAreaController, IEpisodeModel, IEpisodeFlowFactoryRegistry,
               IActiveTaskCollection>("EpisodeFlowButtonAreaController");
    c.AddClass<EpisodeFlowButtonController, IEpisodeModel, IEpisodeFlowFactoryRegistry, IFlowStack>(
        "EpisodeFlowButtonController");
}

// A lookup by name depends on these strings, so a renamed class should keep its string or have its
// users changed too.
void RegisterEpisodesViewClasses() {
    RegisterComponent<CurrentEpisodeCharacterIcon>("CurrentEpisodeCharacterIcon");
    RegisterComponent<DesaturatedImage>("DesaturatedImage");
    RegisterComponent<EpisodeCardSample>("EpisodeCardSample");
    RegisterComponent<EpisodeChooseTaskButton>("EpisodeChooseTaskButton");
    RegisterComponent<EpisodeFlowButtonArea>("EpisodeFlowButtonArea");
    RegisterComponent<EpisodeInfoView>("EpisodeInfoView");
    RegisterComponent<EpisodeInfoWidget>("EpisodeInfoWidget");
    RegisterComponent<EpisodesButton>("EpisodesButton");
    RegisterComponent<EpisodesView>("EpisodesView");
    RegisterComponent<EpisodeTabButton>("EpisodeTabButton");
    DesaturatedImage::AddShaders();
}
