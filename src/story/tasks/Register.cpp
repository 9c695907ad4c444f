#include "NoAutoCutscenes.h"
#include "TaskActionRunner.h"
#include "boot/di/Container.h"

void RegisterTasks(Container& c) {
    c.AddClass<NoAutoCutscenes>("NoAutoCutscenes").As<IAutoCutsceneRunner>();
    c.AddClass<TaskActionRunner>("TaskActionRunner").As<ITaskActionRunner>();
}
