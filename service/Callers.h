// Who asks. Requests are signed with a key of three parts: the secret of this installation, what
// only the caller knows, and a number that the service handed out a moment ago.
#pragma once
#include "Subject.h"

#include <deque>
#include <map>
#include <mutex>

class Callers {
public:
    // The folder of the game's secrets.
    explicit Callers(std::string configuration) : configuration_(std::move(configuration)) {}

    // The secret signs what a device asks for its user; "former" is who was signed in there last,
    // "own" the profile that it has while nobody is, and "gone" the user who was signed in there
    // when their account was deleted.
    static constexpr const char* columns =
        "id TEXT PRIMARY KEY, uid TEXT UNIQUE, install TEXT, user TEXT DEFAULT '', "
        "profile TEXT DEFAULT '', seen INT, first INT, secret TEXT DEFAULT '', "
        "former TEXT DEFAULT '', own TEXT DEFAULT '', gone TEXT DEFAULT ''";

    // Of all programs of this user; empty before the game's first start, which makes it. For any
    // thread.
    std::string GameSecret();

    // None if the request is signed rightly, over the bytes as they came.
    std::optional<Refusal> Check(AuthenticationMode mode, const ServiceRequest& request,
                                 const Json& body, Database& data);
    // For the next requests of this caller. The last few stay valid: two may travel together.
    CloudResponseObject::NonceData NextNonce(const std::string& uid);

    // Writes who that is. A device that isn't known is made anew, and keeps the name that it was
    // installed with, which is what this gives.
    static std::string Recognise(const std::string& uid, const std::string& install,
                                 Caller& caller);

private:
    bool IsSigned(std::string_view own, const ServiceRequest& request, const Json& body);

    const std::string configuration_;
    std::mutex mutex_;  // for the next one
    std::string gameSecret_;
    std::map<std::string, std::deque<std::string>> nonces_;  // by session, the newest last
};

// What a request says of the device that it comes from.
std::string UidIn(const Json& body);
std::string InstallIn(const Json& body);
