#include "PushNotificationsHandler.h"

#include <charconv>

namespace support {
// Senders may write a number as text, or as null.
static bool IsNumber(const Json& value) {
    using enum Json::Kind;
    if (value.Is() != Text)
        return value.Is() == Integer || value.Is() == Number || value.Is() == Null;
    const std::string& text = value.Text();
    int number = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    return fault == std::errc() && end == text.data() + text.size();
}

void PushNotificationsHandler::OnNotificationReceived(const PushNotificationData& data) const {
    const auto& more = data.payload.additionalData;
    const auto event = more.find("event"), unread = more.find("unreadMessages");
    if (event == more.end() || unread == more.end() || event->second.Is() != Json::Kind::Text ||
        !IsNumber(unread->second))
        return;
    if (event->second.Text().contains("newSupportMessage")) NotificationReceived.Raise();
}
}  // namespace support
