#include "register.h"

#include "camera.h"
#include "engine/node/component_classes.h"
#include "light.h"
#include "mesh_view.h"
#include "ornament.h"
#include "sprite.h"

void RegisterDrawing() {
    RegisterComponent<Camera>("Camera");
    RegisterComponent<Light>("Light");
    RegisterComponent<MeshView>("MeshView");
    RegisterComponent<Ornament>("Ornament");
    RegisterComponent<SortingGroup>("SortingGroup");
    RegisterComponent<Sprite>("Sprite");
}
