#include "MasterMindFeature.h"
#include "MasterMindView.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "minigames/codes/MasterMindModel.h"

void RegisterMasterMindViews(Container& c) {
    c.AddClass<MasterMindFlowServices, MasterMindModel, MasterMindSetupProvider, IViewPresentation,
               IRewardIconFactory, IVisualRewardFactory, IGameItemsDistributor, IRewardFlowFactory>(
        "MasterMindFlowServices");
    c.AddClass<MasterMindFeature, MasterMindFeatureHandler, MasterMindFlowServices,
               ProgressionFeatureThemes, ProgressionFeatureFactory>(
        "MasterMindClientSystemComposer");
    c.AddClass<MasterMindCommands, Commands, MasterMindFeature, MasterMindFlowServices, IFlowStack>(
        "MasterMindClientDebugSystem");
}

void RegisterMasterMindViewClasses() {
    RegisterComponent<CurrentGuessPanel>("CurrentGuessPanel");
    RegisterComponent<MasterMindChoicesPanel>("MasterMindChoicesPanel");
    RegisterComponent<MasterMindFeatureButton>("MasterMindFeatureButton");
    RegisterComponent<MasterMindHistoryPanel>("MasterMindHistoryPanel");
    RegisterComponent<MasterMindPiece>("MasterMindPiece");
    RegisterComponent<MasterMindProgressEntry>("MasterMindProgressEntry");
    RegisterComponent<MasterMindProgressView>("MasterMindProgressView");
    RegisterComponent<MasterMindView>("MasterMindView");
}
