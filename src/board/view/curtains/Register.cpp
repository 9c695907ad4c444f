/*
 * Registers the components of the curtains, each under a text equal to its class name; a new
 * component needs its own line.
 */
#include "VisualUnlockableAreaSystem.h"
#include "engine/node/component_classes.h"

void RegisterVisualCurtains() {
    RegisterComponent<Tiled9BoxMesh>("Tiled9BoxMesh");
    RegisterComponent<CurtainMesh>("CurtainMesh");
    RegisterComponent<Chain>("Chain");
    RegisterComponent<VisualChain>("VisualChain");
    RegisterComponent<VisualUnlockableArea>("VisualUnlockableArea");
    RegisterComponent<VisualUnlockableAreaSystem>("VisualUnlockableAreaSystem");
}
