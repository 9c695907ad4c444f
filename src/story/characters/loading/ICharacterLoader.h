// Loads people and attachments from their archives, by id.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

class CharacterAttachment;
class Node;

// The originals of templates, so copy them. They keep their archive open.
using CharacterTemplate = std::shared_ptr<Node>;
using AttachmentTemplate = std::shared_ptr<CharacterAttachment>;

struct ICharacterLoader {
    virtual ~ICharacterLoader() = default;
    // The result is null if there is nobody with this id, or if the archive or its template can't
    // be loaded.
    virtual Routine LoadCharacterTemplate(std::string characterId,
                                          EnumeratorResult<CharacterTemplate> result) = 0;
};

struct ICharacterAttachmentLoader {
    virtual ~ICharacterAttachmentLoader() = default;
    virtual Routine LoadCharacterAttachmentTemplate(
        std::string attachmentId, EnumeratorResult<AttachmentTemplate> result) = 0;
};
