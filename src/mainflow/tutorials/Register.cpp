#include "NoViewTutorialDriver.h"
#include "TutorialCommands.h"
#include "TutorialConditions.h"
#include "boot/di/Container.h"
#include "economy/items/IInventoryManager.h"
#include "level/next/IMainProgressionModel.h"

void RegisterTutorialConditions(Container& c) {
    c.AddClass<PreGameBoosterCondition, IMainProgressionModel, IInventoryManager>(
        "PreGameBoosterCondition");
    c.AddClass<TestCondition>("TestCondition");
    c.AddClass<NoViewTutorialDriver>("NoViewTutorialDriver").As<IViewTutorialDriver>();
    c.AddClass<TutorialCommands, Commands, IViewTutorialDriver, ILevelTutorialDriver>(
        "TutorialCommands");
}
