/*
 * Lets two cameras see the same person by moving the person between layers. RevealLayerUtility
 * gives placed people a preserver or takes it away again. The preserver is then called with a
 * camera and puts the whole node tree on a layer which that camera draws.
 */
#include "RevealLayers.h"

#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "story/cameras/RenderLayers.h"
#include "story/characters/loading/ICharacterPlacementController.h"

void RevealLayerPreserver::LumoraCameraOnCameraAppliedLayerMask(int, Camera& camera) {
    const auto draws = [&](int layer) { return camera.layers & RenderLayers::Mask(layer); };
    // A camera that draws Characters gets the person on that layer, and one that draws only
    // RevealCharacter gets the person there. For a camera that draws neither, the layer stays as
    // it was.
    if (!PreserverLayerOnlyIfInCameraMask || draws(PreserveLayer))
        Owner().SetLayerRecursively(PreserveLayer);
    else if (PreserveLayerAlternateLayer && draws(*PreserveLayerAlternateLayer))
        Owner().SetLayerRecursively(*PreserveLayerAlternateLayer);
}

RevealLayerPreserver& RevealLayerUtility::AddCharacterRevealLayerPreserver(Node& placedCharacter) {
    // Reuses a preserver that is already there, so repeated calls don't pile them up.
    auto* const there = placedCharacter.Find<RevealLayerPreserver>();
    RevealLayerPreserver& preserver = there ? *there : placedCharacter.Add<RevealLayerPreserver>();
    preserver.PreserveLayer = RenderLayers::Characters;
    preserver.PreserveLayerAlternateLayer = RenderLayers::RevealCharacter;
    preserver.PreserverLayerOnlyIfInCameraMask = true;
    revealAttachmentController_.InitializeRevealAttachment(preserver);
    return preserver;
}

// Puts the object back on its usual layer.
void RevealLayerUtility::RemoveRevealLayerPreserver(Node& object) {
    auto* const preserver = object.Find<RevealLayerPreserver>();
    if (!preserver) return;
    // PreserveLayer has to be read before the preserver is destroyed.
    object.SetLayerRecursively(preserver->PreserveLayer);
    preserver->Destroy();
}

void RevealLayerUtility::PreserveCharactersInAllLayers(bool enablePreserve) {
    for (Node* const character : characterPlacementController_.IterateCharacters())
        if (enablePreserve)
            AddCharacterRevealLayerPreserver(*character);
        else
            RemoveRevealLayerPreserver(*character);
}
