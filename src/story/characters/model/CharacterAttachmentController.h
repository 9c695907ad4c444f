#pragma once
#include "ICharacterAttachmentController.h"
#include "engine/node/object.h"
#include "foundation/events/event.h"

#include <map>
#include <memory>

class CharacterAttachment;
class Node;
struct IBundledShaderMaterialPatcher;
struct ICharacterAttachmentLoader;
struct ICharacterPlacementController;

class CharacterAttachmentController final : public ICharacterAttachmentController {
public:
    CharacterAttachmentController(ICharacterPlacementController& characterPlacementController,
                                  ICharacterAttachmentLoader& attachmentLoader,
                                  IBundledShaderMaterialPatcher& shaderMaterialPatcher);

    Routine AddAttachment(std::string characterId, std::string attachmentId) override;
    void RemoveAttachment(const std::string& characterId, const std::string& attachmentId) override;
    std::vector<std::string> AttachmentsOf(const std::string& characterId) const override;

private:
    // The state of a thing that is being loaded for a person. All callers who wait for it share
    // this.
    struct Loading {
        bool isOver = false;  // finished, or cut short with its caller's fiber
        // True if the thing was loaded, couldn't be loaded, or was removed. If it was cut short
        // instead, a waiting caller starts again.
        bool isResultFinal = false;
    };
    struct AttachmentEntry {
        std::shared_ptr<CharacterAttachment> original;
        Ref<CharacterAttachment> instance;
    };
    using Ids = std::pair<std::string, std::string>;  // of the person and of the thing

    Routine Load(Ids ids, std::shared_ptr<Loading> loading);
    void Bind(AttachmentEntry& carried, Node* character);
    static void Unbind(CharacterAttachment& attachment);
    template <class Call> void ForEachAttachment(const std::string& characterId, Call call);

    IBundledShaderMaterialPatcher& shaderMaterialPatcher_;
    ICharacterAttachmentLoader& attachmentLoader_;
    ICharacterPlacementController& characterPlacementController_;
    std::map<Ids, AttachmentEntry> attachmentMap_;
    Ref<CharacterAttachment> justRemoved_;  // can be used until the end of that frame
    std::map<Ids, std::shared_ptr<Loading>> loading_;
    const Connection characterRemoved_, characterPlaced_;
};
