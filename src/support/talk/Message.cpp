#include "Message.h"

#include "foundation/time/date.h"
#include "ui/languages/L.h"
#include "ui/languages/LanguageCode.h"

#include <algorithm>

namespace support {
// ---------------------------------------------------------------- attachments
static constexpr std::string_view imageTypes[] = {"image/jpeg", "image/jpg", "image/png"};
static constexpr std::pair<std::string_view, std::string_view> fileIcons[] = {
    {"video/mp4", "desk/film"}, {"application/pdf", "desk/page"}};

bool IsImage(const FileAttachment& file) {
    return std::ranges::find(imageTypes, file.FileType) != std::end(imageTypes);
}

bool IsFile(const FileAttachment& file) { return !GetIconForMimeType(file.FileType).empty(); }

std::string_view GetIconForMimeType(std::string_view type) {
    const auto* const found =
        std::ranges::find(fileIcons, type, [](const auto& row) { return row.first; });
    return found == std::end(fileIcons) ? "" : found->second;
}

std::string GetPrettyFormattedDate(const Backup& backup) {
    DateTime date;
    if (!FromText(backup.LastModified, date)) return "";
    return L::CurrentLanguageCode() == LanguageCode::EN ? ToText(date, "dddd, dd MMMM yyyy")
                                                        : L::FormatDateTimeAsShortDate(date);
}

// ---------------------------------------------------------------- messages
std::vector<Attachment> Message::GetUnclaimedAttachments() const {
    std::vector<Attachment> unclaimed;
    std::ranges::copy_if(Attachments, std::back_inserter(unclaimed), std::logical_not(),
                         &Attachment::Claimed);
    return unclaimed;
}

bool Message::HasUnclaimedAdsOff() const {
    return std::ranges::any_of(
        Attachments, [](const Attachment& one) { return one.Name == ADS_OFF && !one.Claimed; });
}

bool Message::HasImages() const { return std::ranges::any_of(FileAttachments, IsImage); }
bool Message::HasFiles() const { return std::ranges::any_of(FileAttachments, IsFile); }

std::vector<Attachment> Conversation::GetUnclaimedAttachments() const {
    std::vector<Attachment> unclaimed;
    for (const Message& message : Messages)
        for (Attachment& one : message.GetUnclaimedAttachments())
            unclaimed.push_back(std::move(one));
    return unclaimed;
}

int Conversation::CountPlayerMessages(std::string_view body) const {
    return int(std::ranges::count_if(Messages, [body](const Message& message) {
        return message.IsFromPlayer() && message.Body == body;
    }));
}
}  // namespace support
