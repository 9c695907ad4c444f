#include "desktop_notices.h"

#include <algorithm>
#include <chrono>
#include <cstdint>
#include <cstdlib>
#include <cstring>
#include <dbus/dbus.h>
#include <deque>
#include <map>
#include <unistd.h>
#include <utility>
#include <vector>

namespace {
constexpr const char *service = "org.freedesktop.Notifications",
                     *object = "/org/freedesktop/Notifications";

struct FreeMessage {
    void operator()(DBusMessage* message) const { dbus_message_unref(message); }
};
using Message = std::unique_ptr<DBusMessage, FreeMessage>;

Message NewCall(const char* method) {
    return Message(dbus_message_new_method_call(service, object, service, method));
}

// Services that support markup would interpret "<b>".
std::string EscapeMarkup(const std::string& text) {
    std::string plain;
    for (const char c : text) switch (c) {
            case '&': plain += "&amp;"; break;
            case '<': plain += "&lt;"; break;
            case '>': plain += "&gt;"; break;
            default: plain += c;
        }
    return plain;
}

// The bus disconnects programs that send anything but UTF-8.
const char* ToValidUtf8(const std::string& text) {
    return dbus_validate_utf8(text.c_str(), nullptr) ? text.c_str() : "?";
}

void AppendActions(DBusMessageIter& to) {
    DBusMessageIter list;
    dbus_message_iter_open_container(&to, DBUS_TYPE_ARRAY, "s", &list);
    for (const char* const word : {"default", ""})
        dbus_message_iter_append_basic(&list, DBUS_TYPE_STRING, &word);
    dbus_message_iter_close_container(&to, &list);
}

void AppendHints(DBusMessageIter& to, bool isImportant) {
    DBusMessageIter table, entry, value;
    const char* const name = "urgency";
    const unsigned char urgency = isImportant ? 1 : 0;
    dbus_message_iter_open_container(&to, DBUS_TYPE_ARRAY, "{sv}", &table);
    dbus_message_iter_open_container(&table, DBUS_TYPE_DICT_ENTRY, nullptr, &entry);
    dbus_message_iter_append_basic(&entry, DBUS_TYPE_STRING, &name);
    dbus_message_iter_open_container(&entry, DBUS_TYPE_VARIANT, "y", &value);
    dbus_message_iter_append_basic(&value, DBUS_TYPE_BYTE, &urgency);
    dbus_message_iter_close_container(&entry, &value);
    dbus_message_iter_close_container(&table, &entry);
    dbus_message_iter_close_container(&to, &table);
}
}  // namespace

struct DesktopNotices::Parts {
    void Connect();
    dbus_uint32_t Send(const Message& message) const;
    void Notify(const DesktopNotice& notice);
    void CloseNotice(dbus_uint32_t number) const;
    void HandleMessage(DBusMessage* message);
    void TakeReply(DBusMessage* message);
    void TakeCapabilities(DBusMessage* message);

    std::string program, icon;
    DBusConnection* bus = nullptr;
    dbus_uint32_t capabilitiesAsked = 0;
    bool isGone = false, hasAnswered = false, readsMarkup = true;
    std::deque<DesktopNotice> waiting;  // until the desktop first answers
    // The ids of notices without a number, by the serial number of the call. Empty if the notice
    // must be closed as soon as it has a number.
    std::map<dbus_uint32_t, std::string> sent;
    std::map<dbus_uint32_t, std::string> shown;  // ids by the number that the desktop assigned
    std::vector<std::string> clicked;
};

// ---------------------------------------------------------------- the bus
// Empty if there is no session bus. Without an address, the library would start a bus of its own.
static std::string SessionAddress() {
    if (const char* const address = std::getenv("DBUS_SESSION_BUS_ADDRESS"); address && *address)
        return address;
    const char* const folder = std::getenv("XDG_RUNTIME_DIR");
    const std::string socket = std::string(folder ? folder : "") + "/bus";
    return folder && access(socket.c_str(), F_OK) == 0 ? "unix:path=" + socket : "";
}

bool DesktopNotices::HasSession() { return !SessionAddress().empty(); }

void DesktopNotices::Parts::Connect() {
    const std::string address = SessionAddress();
    if (address.empty()) return;
    bus = dbus_connection_open_private(address.c_str(), nullptr);
    if (!bus) return;
    dbus_connection_set_exit_on_disconnect(bus, false);
    isGone = !dbus_bus_register(bus, nullptr);
    if (isGone) return;
    const std::string signals =
        std::string("type='signal',sender='") + service + "',interface='" + service + "'";
    dbus_bus_add_match(bus, signals.c_str(), nullptr);
    capabilitiesAsked = Send(NewCall("GetCapabilities"));
}

dbus_uint32_t DesktopNotices::Parts::Send(const Message& message) const {
    dbus_uint32_t serial = 0;
    if (bus && message) dbus_connection_send(bus, message.get(), &serial);
    return serial;
}

DesktopNotices::DesktopNotices(std::string program, std::string icon)
    : parts_(std::make_unique<Parts>()) {
    parts_->program = std::move(program);
    parts_->icon = std::move(icon);
    parts_->Connect();
    parts_->isGone |= !parts_->bus;
}

DesktopNotices::~DesktopNotices() {
    if (!parts_->bus) return;
    dbus_connection_flush(parts_->bus);
    dbus_connection_close(parts_->bus);
    dbus_connection_unref(parts_->bus);
}

// ---------------------------------------------------------------- showing
void DesktopNotices::Show(const DesktopNotice& notice) {
    if (parts_->isGone) return;
    if (parts_->hasAnswered)
        parts_->Notify(notice);
    else
        parts_->waiting.push_back(notice);
}

void DesktopNotices::Parts::Notify(const DesktopNotice& notice) {
    const Message call = NewCall("Notify");
    const auto old =
        std::ranges::find(shown, notice.id, &std::pair<const dbus_uint32_t, std::string>::second);
    const dbus_uint32_t replaced = old == shown.end() ? 0 : old->first;
    const std::string text = readsMarkup ? EscapeMarkup(notice.text) : notice.text;
    const char *const from = program.c_str(), *const picture = ToValidUtf8(icon),
                      *const title = ToValidUtf8(notice.title.empty() ? program : notice.title),
                      *const body = ToValidUtf8(text);
    const dbus_int32_t asLongAsUsual = -1;
    DBusMessageIter words;
    dbus_message_iter_init_append(call.get(), &words);
    dbus_message_iter_append_basic(&words, DBUS_TYPE_STRING, &from);
    dbus_message_iter_append_basic(&words, DBUS_TYPE_UINT32, &replaced);
    for (const char* const* const word : {&picture, &title, &body})
        dbus_message_iter_append_basic(&words, DBUS_TYPE_STRING, word);
    AppendActions(words);
    AppendHints(words, notice.isImportant);
    dbus_message_iter_append_basic(&words, DBUS_TYPE_INT32, &asLongAsUsual);
    sent[Send(call)] = notice.id;
}

void DesktopNotices::Parts::CloseNotice(dbus_uint32_t number) const {
    const Message call = NewCall("CloseNotification");
    dbus_message_append_args(call.get(), DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID);
    Send(call);
}

// A notice that was just sent has no number yet. It is closed as soon as the desktop assigns one.
void DesktopNotices::Close(const std::string& id) {
    std::erase_if(parts_->waiting, [&](const DesktopNotice& notice) { return notice.id == id; });
    for (auto& [serial, its] : parts_->sent)
        if (its == id) its.clear();
    std::erase_if(parts_->shown, [&](const auto& one) {
        if (one.second != id) return false;
        parts_->CloseNotice(one.first);
        return true;
    });
}

void DesktopNotices::CloseAll() {
    parts_->waiting.clear();
    for (auto& [serial, id] : parts_->sent) id.clear();
    for (const auto& [number, id] : std::exchange(parts_->shown, {})) parts_->CloseNotice(number);
}

std::vector<std::int64_t> DesktopNotices::Numbers() {
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::milliseconds patience(300);  // for all answers still due
    HandleMessages();
    for (const auto start = Clock::now(); !parts_->sent.empty() || !parts_->waiting.empty();) {
        const auto left =
            std::chrono::ceil<std::chrono::milliseconds>(start + patience - Clock::now());
        if (parts_->isGone || left.count() <= 0) break;
        HandleMessages(int(left.count()));
    }
    std::vector<std::int64_t> numbers;
    for (const auto& [number, id] : parts_->shown) numbers.push_back(number);
    return numbers;
}

std::string DesktopNotices::Session() const {
    char* const id = parts_->bus ? dbus_connection_get_server_id(parts_->bus) : nullptr;
    std::string session = id ? id : "";
    dbus_free(id);
    return session;
}

void DesktopNotices::RemoveShown(const std::string& session,
                                 const std::vector<std::int64_t>& numbers) {
    if (!parts_->isGone && session == Session())
        for (const std::int64_t number : numbers) parts_->CloseNotice(dbus_uint32_t(number));
}

// ---------------------------------------------------------------- messages from the desktop
void DesktopNotices::HandleMessages(int milliseconds) {
    if (!parts_->bus || parts_->isGone) return;
    parts_->isGone = !dbus_connection_read_write(parts_->bus, milliseconds);
    while (const Message message{dbus_connection_pop_message(parts_->bus)})
        parts_->HandleMessage(message.get());
}

void DesktopNotices::Parts::HandleMessage(DBusMessage* message) {
    dbus_uint32_t number = 0;
    const char* action = nullptr;
    if (dbus_message_get_reply_serial(message) != 0) {
        TakeReply(message);
    } else if (dbus_message_is_signal(message, DBUS_INTERFACE_LOCAL, "Disconnected")) {
        isGone = true;
    } else if (dbus_message_is_signal(message, service, "ActionInvoked") &&
               dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &number, DBUS_TYPE_STRING,
                                     &action, DBUS_TYPE_INVALID)) {
        if (shown.contains(number)) clicked.push_back(shown[number]);
    } else if (dbus_message_is_signal(message, service, "NotificationClosed") &&
               dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &number,
                                     DBUS_TYPE_INVALID)) {
        shown.erase(number);
    }
}

void DesktopNotices::Parts::TakeReply(DBusMessage* message) {
    const dbus_uint32_t serial = dbus_message_get_reply_serial(message);
    if (serial == capabilitiesAsked) return TakeCapabilities(message);
    const auto found = sent.find(serial);
    if (found == sent.end()) return;
    dbus_uint32_t number = 0;
    if (dbus_message_get_args(message, nullptr, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID)) {
        if (found->second.empty())
            CloseNotice(number);
        else
            shown[number] = found->second;
    }
    sent.erase(found);
}

void DesktopNotices::Parts::TakeCapabilities(DBusMessage* message) {
    char** words = nullptr;
    int count = 0;
    if (!dbus_message_get_args(message, nullptr, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING, &words, &count,
                               DBUS_TYPE_INVALID)) {
        isGone = true;
        return waiting.clear();
    }
    hasAnswered = true;
    readsMarkup = std::any_of(words, words + count, [](const char* word) {
        return std::strcmp(word, "body-markup") == 0;
    });
    dbus_free_string_array(words);
    for (; !waiting.empty(); waiting.pop_front()) Notify(waiting.front());
}

std::string DesktopNotices::TakeClicked() {
    if (parts_->clicked.empty()) return {};
    std::string id = parts_->clicked.front();
    parts_->clicked.erase(parts_->clicked.begin());
    return id;
}

bool DesktopNotices::IsGone() const { return parts_->isGone; }
bool DesktopNotices::HasAnswered() const { return parts_->hasAnswered; }
bool DesktopNotices::ShowsAny() const {
    return !parts_->waiting.empty() || !parts_->sent.empty() || !parts_->shown.empty();
}

int DesktopNotices::Handle() const {
    int handle = -1;
    if (parts_->bus) dbus_connection_get_unix_fd(parts_->bus, &handle);
    return handle;
}
