// A session with a notification service, which records what it shows. Tests can click its notices.
#pragma once
#include <chrono>
#include <csignal>
#include <cstdlib>
#include <cstring>
#include <dbus/dbus.h>
#include <functional>
#include <spawn.h>
#include <stdexcept>
#include <string>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

class FakeDesktop {
public:
    explicit FakeDesktop(std::vector<const char*> abilities = {"actions", "body-markup"})
        : abilities_(std::move(abilities)) {
        const std::string address = StartBus();
        setenv("DBUS_SESSION_BUS_ADDRESS", address.c_str(), 1);
        bus_ = dbus_connection_open_private(address.c_str(), nullptr);
        if (!bus_) throw std::runtime_error("No bus has started: is dbus-daemon installed?");
        dbus_connection_set_exit_on_disconnect(bus_, false);
        dbus_bus_register(bus_, nullptr);
        dbus_bus_request_name(bus_, service, 0, nullptr);
    }
    ~FakeDesktop() {
        dbus_connection_close(bus_);
        dbus_connection_unref(bus_);
        unsetenv("DBUS_SESSION_BUS_ADDRESS");
    }

    void EndService() { dbus_bus_release_name(bus_, service, nullptr); }  // the bus stays

    // Answers calls until "happened" returns true. Returns false if that takes more than a minute.
    bool Until(const std::function<bool()>& happened) {
        using Clock = std::chrono::steady_clock;
        for (const auto latest = Clock::now() + std::chrono::seconds(60); !happened();) {
            if (Clock::now() > latest) return false;
            dbus_connection_read_write(bus_, 5);
            while (DBusMessage* const message = dbus_connection_pop_message(bus_)) {
                Answer(message);
                dbus_message_unref(message);
            }
        }
        return true;
    }

    void Press(dbus_uint32_t number) {
        const char* const action = "default";
        DBusMessage* const signal = dbus_message_new_signal(object, service, "ActionInvoked");
        dbus_message_append_args(signal, DBUS_TYPE_UINT32, &number, DBUS_TYPE_STRING, &action,
                                 DBUS_TYPE_INVALID);
        Send(signal);
        Leave(number);
    }

    std::string told;  // "1 Title: Text\n", "1! …" if it's important, and "-1\n" when it is closed

private:
    struct Daemon {
        ~Daemon() {
            kill(process, SIGTERM);
            waitpid(process, nullptr, 0);
        }
        pid_t process = 0;
    };
    static constexpr const char *service = "org.freedesktop.Notifications",
                                *object = "/org/freedesktop/Notifications";

    std::string StartBus() {
        int ends[2];
        if (pipe(ends) != 0) throw std::runtime_error("No pipe");
        const std::string where = "--print-address=" + std::to_string(ends[1]);
        const char* const words[] = {"dbus-daemon", "--session", "--nofork", where.c_str(),
                                     nullptr};
        posix_spawnp(&daemon_.process, words[0], nullptr, nullptr, const_cast<char* const*>(words),
                     environ);
        close(ends[1]);
        std::string address;
        for (char letter = 0; read(ends[0], &letter, 1) == 1 && letter != '\n';) address += letter;
        close(ends[0]);
        return address;
    }

    void Send(DBusMessage* message) {
        dbus_connection_send(bus_, message, nullptr);
        dbus_message_unref(message);
    }

    void Leave(dbus_uint32_t number) {
        told += "-" + std::to_string(number) + "\n";
        const dbus_uint32_t dismissed = 2;
        DBusMessage* const signal = dbus_message_new_signal(object, service, "NotificationClosed");
        dbus_message_append_args(signal, DBUS_TYPE_UINT32, &number, DBUS_TYPE_UINT32, &dismissed,
                                 DBUS_TYPE_INVALID);
        Send(signal);
    }

    void Answer(DBusMessage* call) {
        if (dbus_message_get_type(call) != DBUS_MESSAGE_TYPE_METHOD_CALL) return;
        DBusMessage* const reply = dbus_message_new_method_return(call);
        if (std::strcmp(dbus_message_get_member(call), "GetCapabilities") == 0) {
            const char** const list = abilities_.data();
            dbus_message_append_args(reply, DBUS_TYPE_ARRAY, DBUS_TYPE_STRING, &list,
                                     int(abilities_.size()), DBUS_TYPE_INVALID);
        } else if (std::strcmp(dbus_message_get_member(call), "Notify") == 0) {
            const dbus_uint32_t number = Note(call);
            dbus_message_append_args(reply, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID);
        } else {
            dbus_uint32_t number = 0;
            dbus_message_get_args(call, nullptr, DBUS_TYPE_UINT32, &number, DBUS_TYPE_INVALID);
            Leave(number);
        }
        Send(reply);
    }

    dbus_uint32_t Note(DBusMessage* call) {
        const char *program = "", *icon = "", *title = "", *text = "";
        dbus_uint32_t replaced = 0;
        dbus_message_get_args(call, nullptr, DBUS_TYPE_STRING, &program, DBUS_TYPE_UINT32,
                              &replaced, DBUS_TYPE_STRING, &icon, DBUS_TYPE_STRING, &title,
                              DBUS_TYPE_STRING, &text, DBUS_TYPE_INVALID);
        const dbus_uint32_t number = replaced ? replaced : ++last_;
        told +=
            std::to_string(number) + (IsImportant(call) ? "! " : " ") + title + ": " + text + "\n";
        return number;
    }

    // There is only one hint, after six other arguments.
    static bool IsImportant(DBusMessage* call) {
        DBusMessageIter at, hints, urgency, value;
        dbus_message_iter_init(call, &at);
        for (int i = 0; i < 6; ++i) dbus_message_iter_next(&at);
        dbus_message_iter_recurse(&at, &hints);
        dbus_message_iter_recurse(&hints, &urgency);
        dbus_message_iter_next(&urgency);
        dbus_message_iter_recurse(&urgency, &value);
        unsigned char level = 0;
        dbus_message_iter_get_basic(&value, &level);
        return level > 0;
    }

    std::vector<const char*> abilities_;
    Daemon daemon_;
    DBusConnection* bus_ = nullptr;
    dbus_uint32_t last_ = 0;
};
