// People and what they carry lie in archives, by their ids.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <string>

class CharacterAttachment;
class Node;

struct ICharacterLoader {
    virtual ~ICharacterLoader() = default;
    // The original of her template: copy it. None when there is none, or it couldn't be fetched.
    virtual Routine LoadCharacterTemplate(std::string characterId,
                                          EnumeratorResult<Node*> result) = 0;
};

struct ICharacterAttachmentLoader {
    virtual ~ICharacterAttachmentLoader() = default;
    // On the original of its template, or none.
    virtual Routine LoadCharacterAttachmentTemplate(
        std::string attachmentId, EnumeratorResult<const CharacterAttachment*> result) = 0;
};
