// Gives people something to carry. They keep it even if they leave and return.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

struct ICharacterAttachmentController {
    virtual ~ICharacterAttachmentController() = default;
    // Ends when the thing is loaded, or if it can't be loaded or was removed meanwhile. People who
    // aren't there get it when they are placed.
    virtual Routine AddAttachment(std::string characterId, std::string attachmentId) = 0;
    virtual void RemoveAttachment(const std::string& characterId,
                                  const std::string& attachmentId) = 0;
    virtual std::vector<std::string> AttachmentsOf(const std::string& characterId) const = 0;
};
