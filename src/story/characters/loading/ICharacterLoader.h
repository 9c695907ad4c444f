// People and what they carry lie in archives, by their ids.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

class CharacterAttachment;
class Node;

// The originals of templates: copy them. As long as somebody keeps one, its archive stays open.
using CharacterTemplate = std::shared_ptr<Node>;
using AttachmentTemplate = std::shared_ptr<CharacterAttachment>;

struct ICharacterLoader {
    virtual ~ICharacterLoader() = default;
    // None when there is nobody of this id, or her archive couldn't be fetched.
    virtual Routine LoadCharacterTemplate(std::string characterId,
                                          EnumeratorResult<CharacterTemplate> result) = 0;
};

struct ICharacterAttachmentLoader {
    virtual ~ICharacterAttachmentLoader() = default;
    virtual Routine LoadCharacterAttachmentTemplate(
        std::string attachmentId, EnumeratorResult<AttachmentTemplate> result) = 0;
};
