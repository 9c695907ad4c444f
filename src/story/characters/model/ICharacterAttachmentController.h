// Gives people something to carry. It stays with them, also while they are away.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

struct ICharacterAttachmentController {
    virtual ~ICharacterAttachmentController() = default;
    // Ends when she has it, or when it couldn't be loaded or was taken away meanwhile.
    virtual Routine AddAttachment(std::string characterId, std::string attachmentId) = 0;
    virtual void RemoveAttachment(const std::string& characterId,
                                  const std::string& attachmentId) = 0;
    virtual std::vector<std::string> AttachmentsOf(const std::string& characterId) const = 0;
};
