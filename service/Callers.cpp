/*
 * Ties each request to a device and decides whether it may go ahead. Check calculates the
 * signature anew from the caller's secret, the game's secret and the nonce, and then looks for
 * that nonce among those that NextNonce gave out. Those lists are kept in memory only, so a new
 * Callers object refuses nonces from before, and a caller needs one from an earlier answer before
 * it can pass. Recognise works on the same devices table, where it finds or creates the row of a
 * device.
 */
#include "Callers.h"

#include "cloud/requests/RequestSignature.h"
#include "cloud/requests/UserRecords.h"
#include "engine/web/service_handshake.h"
#include "foundation/files/hash.h"
#include "foundation/random/guid.h"
#include "persistence/store/InstallationSecrets.h"

#include <algorithm>

namespace {
constexpr std::size_t validNonces = 8;
// TeamChat.cpp counts players as online until 120 seconds after they were seen. With a longer time
// here, players would look offline while they play.
constexpr std::int64_t secondsBetweenSeenUpdates = 60;

// A missing member reads as empty text, so callers can treat "missing" and "empty" alike.
std::string TextIn(const Json& table, std::string_view name) {
    const Json* const found = table.Find(name);
    return found ? found->Text() : "";
}

std::string ContextText(const Json& body, std::string_view name) {
    const Json* const context = body.Find("context");
    return context ? TextIn(*context, name) : "";
}
}  // namespace

std::string UidIn(const Json& body) { return ContextText(body, "deviceUid"); }
std::string InstallIn(const Json& body) { return ContextText(body, "installId"); }

// The caller's own part of the key. For requests of a user, that's the secret from signing in, or
// empty if the device isn't signed in as that user. For other requests, it's the device's uid.
static std::string SecretOf(AuthenticationMode mode, const Json& body, Database& data) {
    if (mode != AuthenticationMode::User) return UidIn(body);
    const std::string user = ContextText(body, "userId");
    const auto known =
        data.Query("SELECT secret FROM devices WHERE uid = ? AND user = ?", UidIn(body), user);
    // Devices where nobody is signed in have an empty user, so a request without a userId could
    // match such a row. The second test makes that count as not signed in.
    return known.empty() || user.empty() ? "" : known[0][0].Text();
}

static bool IsAccountDeleted(const Json& body, Database& data) {
    const std::string user = ContextText(body, "userId");
    // "gone" is empty by default, so without the first test, a request without a userId would look
    // like one from a deleted account.
    return !user.empty() &&
           !data.Query("SELECT 1 FROM devices WHERE uid = ? AND gone = ?", UidIn(body), user)
                .empty();
}

std::string Callers::GameSecret() {
    const std::lock_guard lock(mutex_);
    // While the secret is empty, each call tries to read it again, so a service that was started
    // before the game finds it later. Once read, it's kept and the files aren't looked at again.
    if (gameSecret_.empty())
        if (const auto secrets = InstallationSecrets::Read(configuration_))
            gameSecret_ = secrets->SHARED_GAME_SECRET;
    return gameSecret_;
}

bool Callers::IsSigned(std::string_view own, const ServiceRequest& request, const Json& body) {
    const std::string secret = GameSecret(), nonce = TextIn(body, "nonceValue");
    // This is where the empty secret from SecretOf, for a device that isn't signed in as the user,
    // turns into a refusal.
    if (secret.empty() || own.empty()) return false;
    const RequestSignature signature{own, secret, nonce};
    return Handshake::AreEqual(request.Header(RequestSignature::header),
                               signature.Calculate(request.path, request.body));
}

std::optional<Refusal> Callers::Check(AuthenticationMode mode, const ServiceRequest& request,
                                      const Json& body, Database& data) {
    if (mode == AuthenticationMode::None) return {};
    if (!IsSigned(SecretOf(mode, body, data), request, body)) {
        // The request is refused either way. This only chooses the message, and the extra query
        // runs only after a signature has failed.
        const bool isGone = mode == AuthenticationMode::User && IsAccountDeleted(body, data);
        return Refusal{ReturnCode::AuthenticationFailed,
                       isGone ? std::string(accountDeletedError) : "The signature is wrong"};
    }
    // A correct signature only shows that the caller used this nonce in the key. Here it must also
    // be one that was given out for the session. It stays in the list until newer ones push it
    // out.
    const auto session = nonces_.find(TextIn(body, "nonceSession"));
    if (session == nonces_.end() ||
        std::ranges::count(session->second, TextIn(body, "nonceValue")) == 0)
        return Refusal{ReturnCode::AuthenticationFailedInvalidNonce, "The nonce isn't valid"};
    return {};
}

CloudResponseObject::NonceData Callers::NextNonce(const std::string& uid) {
    // The session's id isn't secret: it only tells callers apart.
    const std::string session = ToHex(ComputeHash(HashKind::Sha1, uid));
    std::deque<std::string>& valid = nonces_[session];
    valid.push_back(ToHex(RandomBytes(16)));
    // The ninth nonce of a session pushes out its first, so the list never grows beyond eight.
    if (valid.size() > validNonces) valid.pop_front();
    return {session, valid.back()};
}

std::string Callers::Recognise(const std::string& uid, const std::string& install, Caller& caller) {
    Database& data = caller.data;
    const auto find = [&] {
        return data.Query("SELECT id, install, user, profile, seen FROM devices WHERE uid = ?",
                          uid);
    };
    std::vector<Row> found = find();
    if (found.empty()) {
        data.Execute("INSERT INTO devices (id, uid, install, seen, first) VALUES (?, ?, ?, ?, ?)",
                     NewGuid(), uid, install.empty() ? NewGuid() : install, caller.now, caller.now);
        // Reading the new row back gives the code below the generated ids and the column defaults,
        // just as for a known device.
        found = find();
    }
    const Row& known = found.at(0);
    // A device seen at 1000 is updated from 1060 on, which saves a write for most requests in a
    // quick series. The absolute value matters if the clock was set back: at 900, the difference
    // is 100 and "seen" is corrected, instead of staying in the future.
    if (std::abs(caller.now - known[4].Integer()) >= secondsBetweenSeenUpdates)
        data.Execute("UPDATE devices SET seen = ? WHERE uid = ?", caller.now, uid);
    caller.device = known[0].Text();
    caller.user = known[2].Text();
    caller.profile = known[3].Text();
    // For a known device, the stored install id wins over the one that was passed in.
    return known[1].Text();
}
