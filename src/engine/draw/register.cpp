#include "register.h"

#include "camera.h"
#include "engine/node/component_classes.h"
#include "mesh_view.h"
#include "sprite.h"

void RegisterDrawing() {
    RegisterComponent<Camera>("Camera");
    RegisterComponent<MeshView>("MeshView");
    RegisterComponent<SortingGroup>("SortingGroup");
    RegisterComponent<Sprite>("Sprite");
}
