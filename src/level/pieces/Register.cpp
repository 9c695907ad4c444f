#include "PieceCommands.h"
#include "PieceProgressionWidget.h"
#include "PieceSequences.h"
#include "PieceUnlockedWidget.h"
#include "boot/configuration/ConfigurationSections.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"
#include "level/end/ILevelCompletedSequencesRegistry.h"

void RegisterPieceProgression(Container& c) {
    using Config = PieceProgressionConfig;
    AddSection<Config>(c, "PieceProgressionConfig");
    c.AddClass<PieceProgressionController, IMainProgressionModel, ILevelAssetDatabaseGetter,
               ILevelSessionEvents, IConfigGetter<Config>>("PieceProgressionSystem")
        .As<IPieceProgressionController>();
    c.AddClass<PieceProgressionWidgetLifecycleHandler, IPieceProgressionController>(
        "PieceProgressionWidgetLifecycleHandler");
    AddWonLevelSequence<PieceProgressSequence, IPieceProgressionController>(c);
    AddWonLevelSequence<PieceUnlockedSequence, IPieceProgressionController>(c);
    c.AddClass<PieceCommands, Commands, IPieceProgressionController>("PieceCommands");
}

void RegisterPieceProgressionClasses() {
    RegisterComponent<PieceProgressionBar>("PieceProgressionBar");
    RegisterComponent<PieceProgressionWidget>("PieceProgressionWidget");
    RegisterComponent<PieceUnlockedWidget>("PieceUnlockedWidget");
    RegisterData<PieceProgressionDatabase>(PieceProgressionDatabase::path);
}
