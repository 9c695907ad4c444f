#include "SlimeMaterial.h"
#include "TransformFollowers.h"
#include "VisualPhysicsPuzzle.h"
#include "VisualWaterFixtures.h"
#include "VisualWaterSystem.h"
#include "engine/node/component_classes.h"

void RegisterVisualPhysics() {
    RegisterComponent<VisualWaterSystem>("VisualWaterSystem");
    RegisterComponent<SimplePhysicsRender>("SimplePhysicsRender");
    RegisterComponent<WaterRenderer>("WaterRenderer");
    RegisterComponent<SlimeRenderer>("SlimeRenderer");
    RegisterComponent<SlimeMaterial>("SlimeMaterial");
    RegisterComponent<WaterPipeSkelda>("WaterPipeSkelda");
    RegisterComponent<VisualWaterCollector>("VisualWaterCollector");
    RegisterComponent<VisualWaterSpawnPoint>("VisualWaterSpawnPoint");
    RegisterComponent<VisualWaterPipe>("VisualWaterPipe");
    RegisterComponent<VisualPuzzleTouch>("VisualPuzzleTouch");
    RegisterComponent<VisualPhysicsPuzzle>("VisualPhysicsPuzzle");
    RegisterComponent<LocalPositionSync>("LocalPositionSync");
    RegisterComponent<TransformDebug>("TransformDebug");
    WaterRenderer::AddShaders();
}
