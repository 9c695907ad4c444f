// Connects a RevealAttachment to the cameras. This also happens automatically when the attachment
// is created.
#pragma once

class RevealAttachment;

struct IRevealAttachmentController {
    virtual ~IRevealAttachmentController() = default;
    virtual void InitializeRevealAttachment(RevealAttachment& attachment) = 0;
};
