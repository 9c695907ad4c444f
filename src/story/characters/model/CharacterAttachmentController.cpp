/*
 * Keeps track of which attachments belong to which person, and hangs them on people who are
 * placed. AddAttachment loads the template, enters it in attachmentMap_ and binds a copy. When the
 * person is removed, the copy is only put away, and the next CharacterPlaced binds it again.
 * RemoveAttachment destroys it and drops the entry. Loads in progress are shared through loading_,
 * so that simultaneous calls for the same ids wait for one load, and a removal can cancel its
 * result.
 */
#include "CharacterAttachmentController.h"

#include "CharacterAttachment.h"
#include "engine/node/node_tree.h"
#include "story/characters/loading/ICharacterLoader.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/rendering/IBundledShaderMaterialPatcher.h"

CharacterAttachmentController::CharacterAttachmentController(
    ICharacterPlacementController& characterPlacementController,
    ICharacterAttachmentLoader& attachmentLoader,
    IBundledShaderMaterialPatcher& shaderMaterialPatcher)
    : shaderMaterialPatcher_(shaderMaterialPatcher),
      attachmentLoader_(attachmentLoader),
      characterPlacementController_(characterPlacementController),
      characterRemoved_(characterPlacementController.CharacterRemoved.Connect(
          [this](const std::string& characterId) {
              // The entries stay in the map, since the person may be placed again.
              ForEachAttachment(characterId, [](AttachmentEntry& carried) {
                  if (carried.instance) Unbind(*carried.instance);
              });
          })),
      characterPlaced_(characterPlacementController.CharacterPlaced.Connect(
          [this](const std::string& characterId, Node& character) {
              // Also runs when the person has only moved. SetParent then returns early, because
              // the parent is the same.
              ForEachAttachment(characterId,
                                [&](AttachmentEntry& carried) { Bind(carried, &character); });
          })) {}

template <class Call>
void CharacterAttachmentController::ForEachAttachment(const std::string& characterId, Call call) {
    for (auto& [ids, carried] : attachmentMap_)
        if (ids.first == characterId) call(carried);
}

std::vector<std::string> CharacterAttachmentController::AttachmentsOf(
    const std::string& characterId) const {
    std::vector<std::string> all;
    // Includes attachments of people who aren't placed, but not those that are still loading.
    for (const auto& [ids, carried] : attachmentMap_)
        if (ids.first == characterId) all.push_back(ids.second);
    return all;
}

// ---------------------------------------------------------------- attaching and detaching
// Creates the instance when it's first needed, and again if it was destroyed along with a person
// for whom CharacterRemoved wasn't raised.
void CharacterAttachmentController::Bind(AttachmentEntry& carried, Node* character) {
    if (!carried.instance) {
        auto copy = carried.original->Owner().Copy();
        // Keeps the copy hidden until there is a person to carry it.
        copy->SetActive(false);
        Node& node = NodeTree::Current().PersistentScene().Add(std::move(copy));
        carried.instance = node.Find<CharacterAttachment>();
        shaderMaterialPatcher_.PatchMaterials(&node);
    }
    // The person isn't placed yet. The CharacterPlaced handler calls this again when they are.
    if (!character) return;
    CharacterAttachment& attachment = *carried.instance;
    attachment.SetEnabled(true);
    // Must come before SetParent, which links only active nodes. With an inactive node, the thing
    // would follow no bone.
    attachment.Owner().SetActive(true);
    attachment.SetParent(character);
    attachment.Owner().SetLayerRecursively(character->layer);
}

void CharacterAttachmentController::Unbind(CharacterAttachment& attachment) {
    attachment.SetParent(nullptr);
    attachment.Owner().SetActive(false);
    attachment.SetEnabled(false);
}

// ---------------------------------------------------------------- adding and removing
Routine CharacterAttachmentController::AddAttachment(std::string characterId,
                                                     std::string attachmentId) {
    const Ids ids{std::move(characterId), std::move(attachmentId)};
    // Goes round again if a load ended without a final result, for instance because the caller
    // that ran it was stopped. One of the waiting calls then starts a new load.
    while (!attachmentMap_.contains(ids)) {
        std::shared_ptr<Loading>& known = loading_[ids];
        const bool isNew = !known;
        if (isNew) known = std::make_shared<Loading>();
        // A share of its own, because the entry in loading_ can be erased during the wait, and the
        // reference known would then dangle.
        const std::shared_ptr<Loading> loading = known;
        if (isNew) co_yield Load(ids, loading);
        while (!loading->isOver) co_yield NextStep;
        // The load has succeeded, failed or been cancelled by RemoveAttachment. Only in the first
        // case does the search below normally find an entry.
        if (loading->isResultFinal) break;
    }
    const auto found = attachmentMap_.find(ids);
    if (found == attachmentMap_.end()) co_return;
    // Looked up only now, because the person may have been placed or removed during the load.
    Bind(found->second, characterPlacementController_.GetPlacedCharacter(ids.first));
    // If a bag is taken from one person and given to another, it glides over. This follows Bind,
    // because SetParent would clear the glide.
    if (const auto* const removed = justRemoved_.GetEvenIfDestroyed())
        found->second.instance->TakeFrom(*removed);
}

Routine CharacterAttachmentController::Load(Ids ids, std::shared_ptr<Loading> loading) {
    // Set up before the load, so that waiting calls are released however this ends.
    co_yield OnExit([this, ids, loading] {
        loading->isOver = true;
        const auto found = loading_.find(ids);
        // After a removal, a newer load may be entered under the same ids. That entry must stay,
        // so only this load's own is erased.
        if (found != loading_.end() && found->second == loading) loading_.erase(found);
    });
    EnumeratorResult<AttachmentTemplate> result;
    co_yield attachmentLoader_.LoadCharacterAttachmentTemplate(ids.second, result);
    if (loading->isResultFinal) co_return;  // it was removed meanwhile
    // Also set if the result is null, so that waiting calls give up instead of trying again. A
    // later AddAttachment starts afresh, because the entry in loading_ is gone by then.
    loading->isResultFinal = true;
    if (result.value) attachmentMap_[ids] = {result.value, {}};
}

void CharacterAttachmentController::RemoveAttachment(const std::string& characterId,
                                                     const std::string& attachmentId) {
    const Ids ids{characterId, attachmentId};
    if (const auto found = loading_.find(ids); found != loading_.end()) {
        // Tells Load to drop its result. The entry is erased at once, so an AddAttachment right
        // after this starts its own load.
        found->second->isResultFinal = true;
        loading_.erase(found);
    }
    const auto found = attachmentMap_.find(ids);
    if (found == attachmentMap_.end()) return;
    if (const Ref<CharacterAttachment> instance = found->second.instance) {
        // Remembered for the next AddAttachment, which takes the starting place of the glide from
        // it.
        justRemoved_ = instance;
        // Destroy doesn't go through SetParent, so the person's tag has to be taken off here,
        // while the instance still exists.
        instance->OnRemove();
        instance->Owner().Destroy();
    }
    attachmentMap_.erase(found);
}
