// Connects a RevealAttachment to the cameras. Only call this if code has added the attachment:
// those in templates are connected automatically.
#pragma once

class RevealAttachment;

struct IRevealAttachmentController {
    virtual ~IRevealAttachmentController() = default;
    virtual void InitializeRevealAttachment(RevealAttachment& attachment) = 0;
};
