#include "FocalPoints.h"
#include "Moveable.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "story/cutscenes/ActionRegistration.h"

void RegisterStage(Container& c) {
    c.AddClass<FocalPointRegistry>("FocalPointSystemBuilder").As<IFocalPointRegistry>();
}

// Documents have had the names of these two crossed from the beginning.
void RegisterStageClasses() {
    RegisterComponent<Moveable>("Moveable");
    AddSceneAction<SetFocalPointLogic, IFocalPointRegistry>("AddFocalPointActionData");
    AddSceneAction<MoveFocalPointLogic, IFocalPointRegistry>("SetFocalPointActionData");
}
