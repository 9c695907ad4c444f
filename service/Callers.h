// Identifies callers and checks their signatures. Requests are signed with a key of three parts:
// the secret of this installation, the caller's own part, and a nonce from one of the service's
// latest answers.
#pragma once
#include "Subject.h"

#include <deque>
#include <map>
#include <mutex>

class Callers {
public:
    // configuration is the folder with the game's secrets.
    explicit Callers(std::string configuration) : configuration_(std::move(configuration)) {}

    // "secret" signs the requests that a device sends for its user. "former" is the last user who
    // has signed in, "own" the profile that the device had before, and gets back when the user
    // signs out, and "gone" the user who was signed in when their account was deleted.
    static constexpr const char* columns =
        "id TEXT PRIMARY KEY, uid TEXT UNIQUE, install TEXT, user TEXT DEFAULT '', "
        "profile TEXT DEFAULT '', seen INT, first INT, secret TEXT DEFAULT '', "
        "former TEXT DEFAULT '', own TEXT DEFAULT '', gone TEXT DEFAULT ''";

    // The secret that this user's games and services share. Empty until the first start of the
    // game, which creates it. Can be called on any thread.
    std::string GameSecret();

    // Returns nothing if the signature and the nonce are valid, or if the mode needs neither. The
    // signature covers the body exactly as it was sent.
    std::optional<Refusal> Check(AuthenticationMode mode, const ServiceRequest& request,
                                 const Json& body, Database& data);
    // Returns a nonce for the caller's next request. The last few stay valid, because several
    // requests may be under way at once.
    CloudResponseObject::NonceData NextNonce(const std::string& uid);

    // Fills in the caller's ids and returns the install id. Creates the device if it's unknown,
    // with this install id or a new one.
    static std::string Recognise(const std::string& uid, const std::string& install,
                                 Caller& caller);

private:
    bool IsSigned(std::string_view own, const ServiceRequest& request, const Json& body);

    const std::string configuration_;
    std::mutex mutex_;  // guards the secret below
    std::string gameSecret_;
    std::map<std::string, std::deque<std::string>> nonces_;  // by session, the newest last
};

// The ids that a request gives for its device.
std::string UidIn(const Json& body);
std::string InstallIn(const Json& body);
