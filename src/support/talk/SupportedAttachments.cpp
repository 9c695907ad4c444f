#include "SupportedAttachments.h"

namespace support {
std::vector<AttachmentData> DefaultSupportedAttachments::GetAttachmentData() const {
    std::vector<AttachmentData> all = defaultAttachments_;
    if (additional_)
        for (AttachmentData& one : additional_->GetAttachmentData()) all.push_back(std::move(one));
    return all;
}

std::vector<std::string> DefaultSupportedAttachments::GetSupportedAttachments() const {
    std::vector<std::string> names;
    for (const AttachmentData& one : GetAttachmentData()) names.push_back(one.gameEnum);
    return names;
}
}  // namespace support
