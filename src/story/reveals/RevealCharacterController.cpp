/*
 * Builds a double of a placed person, dresses it, strips it of everything that acts by itself and
 * lets a RevealCharacter move it like the original. AddPreRevealCharacter loads the template, has
 * Copy do the building, and enters the result in revealCharacters_ by character id. While that is
 * going on, the id is in loading_. This makes further requests for the same person wait, and lets
 * RemovePreRevealCharacter cancel the work by erasing the id.
 */
#include "RevealCharacterController.h"

#include "RevealCharacter.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/models/model.h"
#include "engine/node/node_tree.h"
#include "story/cameras/RenderLayers.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/characters/model/CharacterAttachment.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/characters/model/ICharactersController.h"
#include "story/characters/model/VisualCharacterElement.h"
#include "story/customizables/LayeredTexture.h"
#include "story/customizables/people/HairColourVisualizer.h"
#include "story/locations/GameObjectId.h"

namespace {
// Copies pictures that were drawn for this person, because they're drawn again when the look
// changes.
SharedTexture FrozenCopy(const SharedTexture& texture) {
    // Only a Target can be drawn again. Other textures are shared with the original, which saves a
    // copy.
    const auto* const drawn = dynamic_cast<const Target*>(texture.get());
    if (!drawn) return texture;
    const auto still = std::make_shared<Target>(drawn->Width(), drawn->Height());
    if (Renderer* const renderer = Renderer::Current()) renderer->Copy(*drawn, *still);
    return still;
}

// The copy gets a material of its own, so values that are set on the person's material later don't
// reach it.
SharedMaterial FrozenCopy(const SharedMaterial& material) {
    if (!material) return nullptr;
    auto still = std::make_shared<Material>(*material);
    for (const ShaderValues::Value& value : material->All())
        if (value.texture) still->Set(value.name, FrozenCopy(value.texture));
    return still;
}

// Copies fabrics, colours and make-up as they are right now.
void CopyLook(Node& copy, Node& character) {
    for (auto* const part : copy.FindAllBelow<ModelPart>(Search::All)) {
        Node& node = part->Owner();
        // The root is matched directly, since the two roots may have different names. Other nodes
        // are found by their path below it.
        Node* const original =
            &node == &copy ? &character : character.FindNode(node.PathFrom(copy));
        // A part that the person doesn't have keeps what the visualizer gave it.
        if (!original) continue;
        // Takes the node's own switch, not whether it's visible in the end, because its parents
        // get theirs in the same way. Copy decides about the root.
        if (&node != &copy) node.SetActive(original->ActiveSelf());
        if (const auto* const hers = original->Find<ModelPart>())
            part->material = FrozenCopy(hers->material);
    }
}

// Hiding must come before applying, or the default clothes would be hidden again.
void ShowDefaultLook(CharacterVisualizer& visualizer) {
    visualizer.Initialize(nullptr);
    visualizer.HideAllElements();
    if (const auto* const sheet = visualizer.Configuration())
        for (const CharacterCustomization& look : sheet->customizations)
            if (look.isDefault) visualizer.ApplyCustomization(look);
}

// Whatever isn't named here is destroyed, in the copy and in the things it carries. A new kind of
// component that is needed for drawing must be added.
bool IsPartOfLook(Component& part) {
    return As<IVisible>(part) || As<IDrawScope>(part) || As<IDrawsWithMaterial>(part) ||
           As<IObjectId>(part) || As<VisualCharacterElement>(part) ||
           As<CharacterCustomizationConfiguration>(part);
}

// Removes everything that acts by itself, or would notify others of a new person. The colour of the
// hair can still be read, but no longer changes.
void RemoveAllButLook(Node& copy, bool keepsLayers) {
    // The qualified call runs Component's own SetEnabled, even if the hair class overrides it.
    // Layers stay only with the default clothes: otherwise CopyLook has already frozen the drawn
    // pictures, and nothing needs to draw them again.
    for (Component* const part : copy.FindAllBelow<Component>(Search::All))
        if (auto* const hair = As<HairColourVisualizer>(*part))
            hair->Component::SetEnabled(false);
        else if (!IsPartOfLook(*part) && !(keepsLayers && As<LayeredTexture>(*part)))
            part->Destroy();
}
}  // namespace

Routine RevealCharacterController::AddPreRevealCharacter(std::string characterId,
                                                         bool resetCustomizations,
                                                         EnumeratorResult<Ref<Node>> instance) {
    instance.value = {};
    while (loading_.contains(characterId)) co_yield NextStep;
    // Whoever waited above finds the finished copy here. If the other request failed, this one
    // goes on and tries for itself.
    if (const auto known = revealCharacters_.find(characterId); known != revealCharacters_.end()) {
        instance.value = known->second;
        co_return;
    }
    if (!characterPlacementController_.GetPlacedCharacter(characterId)) co_return;
    loading_.insert(characterId);
    // Runs however the routine ends. If an id stayed behind, later requests for this person would
    // wait forever.
    co_yield OnExit([this, characterId] { loading_.erase(characterId); });
    const EnumeratorResult<CharacterTemplate> original;
    co_yield characterLoader_.LoadCharacterTemplate(characterId, original);
    // Looked up again, because the person may have been removed or replaced during loading. If the
    // id is no longer in loading_, RemovePreRevealCharacter was called in the meantime.
    Node* const character = characterPlacementController_.GetPlacedCharacter(characterId);
    if (!original.value || !character || !loading_.contains(characterId)) co_return;
    instance.value = Copy(*original.value, characterId, *character, resetCustomizations);
    revealCharacters_[characterId] = instance.value;
}

Node& RevealCharacterController::Copy(const Node& original, const std::string& characterId,
                                      Node& character, bool resetCustomizations) const {
    std::unique_ptr<Node> made = original.Copy();
    if (auto* const visualizer = made->Find<CharacterVisualizer>()) {
        if (resetCustomizations) {
            ShowDefaultLook(*visualizer);
        } else {
            visualizer->Initialize(charactersController_.GetCharacter(characterId));
            visualizer->ReloadCustomizations();
            CopyLook(*made, character);
        }
    }
    // Must follow the dressing, which still uses components that may be destroyed here.
    RemoveAllButLook(*made, resetCustomizations);
    // For example, "guard" becomes "PreRevealguard", so that the copy doesn't share the original's
    // id.
    if (auto* const id = made->Find<GameObjectId>()) id->SetId("PreReveal" + characterId);
    // Stays inactive in the scene until the mirror knows whom to follow and the carried things are
    // linked.
    made->SetActive(false);
    Node& copy = NodeTree::Current().PersistentScene().Add(std::move(made));
    auto& mirror = copy.Add<RevealCharacter>();
    mirror.ParentCharacter = character;
    if (!resetCustomizations)
        for (auto* const thing : character.FindAllBelow<CharacterAttachment>())
            CopyAttachment(*thing, copy, mirror);
    copy.SetActive(true);
    // Comes after the carried things were added, so that they get the layer too.
    copy.SetLayerRecursively(RenderLayers::RevealCharacter);
    return copy;
}

// The thing is already below the copy when it's linked, so BuildLinks comes across its nodes and
// needs these links to leave them out.
void RevealCharacterController::CopyAttachment(CharacterAttachment& thing, Node& copy,
                                               RevealCharacter& mirror) {
    Node& held = copy.Add(thing.Owner().Copy());
    for (Component* const part : held.FindAllBelow<Component>(Search::All))
        if (!IsPartOfLook(*part)) part->Destroy();
    mirror.LinkAttachment(held, thing.Owner());
}

void RevealCharacterController::RemovePreRevealCharacter(const std::string& characterId) {
    // Cancels a copy that is still loading: AddPreRevealCharacter checks for the id before it
    // builds anything.
    loading_.erase(characterId);
    const auto found = revealCharacters_.find(characterId);
    if (found == revealCharacters_.end()) return;
    if (found->second) found->second->Destroy();
    revealCharacters_.erase(found);
}
