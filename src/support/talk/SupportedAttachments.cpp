#include "SupportedAttachments.h"

namespace support {
DefaultSupportedAttachments::DefaultSupportedAttachments(const ISupportedAttachments& additional) {
    for (AttachmentData& one : additional.GetAttachmentData()) all_.push_back(std::move(one));
}

std::vector<std::string> DefaultSupportedAttachments::GetSupportedAttachments() const {
    std::vector<std::string> names;
    for (const AttachmentData& one : all_) names.push_back(one.gameEnum);
    return names;
}
}  // namespace support
