/*
 * Looks up scenes as templates by their id, and copies one into a widget in place of what was
 * there.
 */
#include "Cutscenes.h"

#include "engine/node/node.h"
#include "engine/node/templates.h"

static std::string PathOf(const std::string& cutsceneId) { return "Cutscenes/" + cutsceneId; }

Routine CutsceneLoader::LoadCutsceneAsset(std::string cutsceneId,
                                          EnumeratorResult<std::shared_ptr<CutsceneAsset>> result) {
    // Only checks that the template exists; Show makes the copy.
    if (Templates::Current().Original(PathOf(cutsceneId)))
        result.value = std::make_shared<CutsceneAsset>(cutsceneId);
    co_return;
}

void CutsceneWidget::Show(const CutsceneAsset& cutscene) {
    for (Node* const old : Owner().Children()) old->Destroy();
    if (Node* const scene = Templates::Current().Copy(PathOf(cutscene.id), Owner()))
        scene->SetLayerBelow(Owner().layer);
    // Happens even if there was no template to copy.
    Owner().SetActive(true);
}
