// The desktop's notification service, reached over the session bus. Texts are shown literally,
// without markup.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

struct DesktopNotice {
    std::string id, title, text;
    bool isImportant = false;
};

class DesktopNotices {
public:
    static bool HasSession();  // false if there is no desktop to ask

    // The icon is a file name, and may be empty.
    explicit DesktopNotices(std::string program, std::string icon = {});
    ~DesktopNotices();

    void Show(const DesktopNotice& notice);  // replaces the notice with the same id
    void Close(const std::string& id);
    void CloseAll();

    // Notices stay when the program ends. Another program can remove them by these numbers, but
    // only in the same session, because the next session reuses the numbers.
    std::vector<std::int64_t> Numbers();
    std::string Session() const;
    void RemoveShown(const std::string& session, const std::vector<std::int64_t>& numbers);

    // Handles messages from the desktop, and waits up to this long for them.
    void HandleMessages(int milliseconds = 0);
    std::string TakeClicked();  // the id of a notice that the player clicked, or empty

    bool IsGone() const;       // there is no such service, or the session has ended
    bool HasAnswered() const;  // the service has answered at least once
    bool ShowsAny() const;     // or is about to show one
    int Handle() const;        // for poll; -1 without a session

private:
    struct Parts;
    std::unique_ptr<Parts> parts_;
};
