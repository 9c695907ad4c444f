#include "GiftClaims.h"

#include "persistence/settings/SynchronizationRoles.h"

#include <algorithm>

namespace support {
static constexpr std::size_t maxStoredClaims = 200;  // the service lists older ones as claimed

template <class Claims> static auto FindClaim(Claims& claims, const std::string& messageId) {
    return std::ranges::find(claims, messageId, [](const auto& one) { return one.MessageId; });
}

// Checks the claims stored here, because a conversation that was loaded before the last claim still
// shows its gifts as open.
bool GiftClaims::IsGiven(const std::string& messageId, const std::string& name) const {
    const auto given = FindClaim(claims_.Given, messageId);
    return given != claims_.Given.end() && std::ranges::count(given->Names, name) > 0;
}

std::vector<std::string> GiftClaims::FindClaimable(const Message& message) const {
    std::vector<std::string> names;
    for (const Attachment& one : message.Attachments)
        if (!one.Claimed && conversations_.IsAttachmentSupported(one) &&
            conversations_.IsAttachmentRenderable(one) && !IsGiven(message.Id, one.Name))
            names.push_back(one.Name);
    return names;
}

void GiftClaims::AddClaim(const Message& message) {
    std::vector<std::string> names = FindClaimable(message);
    if (!names.empty() && FindClaim(claims_.Open, message.Id) == claims_.Open.end())
        claims_.Open.push_back({message.Id, std::move(names)});
}

void GiftClaims::AddClaims(const std::vector<Message>& messages) {
    for (const Message& message : messages) AddClaim(message);
    storage_.Save(claims_);
}

Routine GiftClaims::SendClaims(EnumeratorResult<std::vector<std::string>> errors) {
    while (isSending_) co_yield NextStep;
    isSending_ = true;
    co_yield OnExit([this] { isSending_ = false; });
    const std::vector<Claim> noted = claims_.Open;
    if (noted.empty()) co_return;
    const EnumeratorResult<WriteResult> written;
    co_yield KorvanePlayerPrefs::WriteNow(written);
    if (!written.value.written) {
        errors.value.push_back(Outcome().GetErrorText());
        co_return;
    }
    for (const Claim& claim : noted)
        if (!claimedGifts_.contains(claim.MessageId)) co_yield SendClaim(claim, errors);
}

Routine GiftClaims::SendClaim(Claim claim, EnumeratorResult<std::vector<std::string>> errors) {
    const CloudAnswer outcome;
    const EnumeratorResult<std::vector<ItemAmount>> gifts;
    co_yield cloud_.ClaimMessageAttachments(claim.MessageId, claim.Names, outcome, gifts);
    if (outcome.value.WasSuccessful())
        claimedGifts_[claim.MessageId] = gifts.value;
    else
        errors.value.push_back(outcome.value.GetErrorText());
    if (outcome.value.returnCode == ReturnCode::NotFound) RemoveClaim(claim.MessageId);
}

// The service doesn't have the message, so asking again is of no use.
void GiftClaims::RemoveClaim(const std::string& messageId) {
    std::erase_if(claims_.Open, [&](const Claim& one) { return one.MessageId == messageId; });
    storage_.Save(claims_);
}

void GiftClaims::MarkAsGiven(Claim claim) {
    const auto given = FindClaim(claims_.Given, claim.MessageId);
    if (given == claims_.Given.end())
        claims_.Given.push_back(std::move(claim));
    else
        given->Names.insert(given->Names.end(), claim.Names.begin(), claim.Names.end());
    if (claims_.Given.size() > maxStoredClaims) claims_.Given.erase(claims_.Given.begin());
}

// Does nothing if the player's document is about to be replaced: the gifts would be lost.
bool GiftClaims::GiveClaimedGifts() {
    if (claimedGifts_.empty() || localData_.IsReplaced()) return false;
    std::vector<ItemAmount> gifts;
    for (Claim& claim : std::exchange(claims_.Open, {})) {
        const auto answer = claimedGifts_.find(claim.MessageId);
        if (answer == claimedGifts_.end()) {
            claims_.Open.push_back(std::move(claim));
            continue;
        }
        gifts.insert(gifts.end(), answer->second.begin(), answer->second.end());
        MarkAsGiven(std::move(claim));
    }
    claimedGifts_.clear();
    storage_.Save(claims_);
    KorvanePlayerPrefs::WriteAtFrameEnd();
    conversations_.NotifyClaimed(gifts);
    return !gifts.empty();
}
}  // namespace support
