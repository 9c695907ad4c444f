#include "GiftClaims.h"

#include "persistence/settings/SynchronizationRoles.h"

#include <algorithm>

namespace support {
static constexpr std::size_t rememberedClaims = 200;  // the service lists older ones as claimed

template <class Claims> static auto FindClaim(Claims& claims, const std::string& messageId) {
    return std::ranges::find(claims, messageId, [](const auto& one) { return one.MessageId; });
}

// Checks the claims stored here, because a conversation that was loaded before the last claim still
// shows its gifts as open.
bool GiftClaims::IsGiven(const std::string& messageId, const std::string& name) const {
    const auto given = FindClaim(claims_.Given, messageId);
    return given != claims_.Given.end() && std::ranges::count(given->Names, name) > 0;
}

std::vector<std::string> GiftClaims::FindOpen(const Message& message) const {
    std::vector<std::string> names;
    for (const Attachment& one : message.Attachments)
        if (!one.Claimed && conversations_.IsAttachmentSupported(one) &&
            conversations_.IsAttachmentRenderable(one) && !IsGiven(message.Id, one.Name))
            names.push_back(one.Name);
    return names;
}

void GiftClaims::NoteOne(const Message& message) {
    std::vector<std::string> names = FindOpen(message);
    if (!names.empty() && FindClaim(claims_.Open, message.Id) == claims_.Open.end())
        claims_.Open.push_back({message.Id, std::move(names)});
}

void GiftClaims::Note(const std::vector<Message>& messages) {
    for (const Message& message : messages) NoteOne(message);
    storage_.Save(claims_);
}

Routine GiftClaims::Ask(EnumeratorResult<std::vector<std::string>> errors) {
    while (isAsking_) co_yield NextStep;
    isAsking_ = true;
    co_yield OnExit([this] { isAsking_ = false; });
    const std::vector<Claim> noted = claims_.Open;
    if (noted.empty()) co_return;
    const EnumeratorResult<WriteResult> written;
    co_yield KorvanePlayerPrefs::WriteNow(written);
    if (!written.value.written) {
        errors.value.push_back(Outcome().WhatWentWrong());
        co_return;
    }
    for (const Claim& claim : noted)
        if (!answers_.contains(claim.MessageId)) co_yield AskFor(claim, errors);
}

Routine GiftClaims::AskFor(Claim claim, EnumeratorResult<std::vector<std::string>> errors) {
    const CloudAnswer outcome;
    const EnumeratorResult<std::vector<ItemAmount>> gifts;
    co_yield cloud_.ClaimMessageAttachments(claim.MessageId, claim.Names, outcome, gifts);
    if (outcome.value.WasSuccessful())
        answers_[claim.MessageId] = gifts.value;
    else
        errors.value.push_back(outcome.value.WhatWentWrong());
    if (outcome.value.returnCode == ReturnCode::NotFound) Forget(claim.MessageId);
}

// The service doesn't have the message, so asking again is of no use.
void GiftClaims::Forget(const std::string& messageId) {
    std::erase_if(claims_.Open, [&](const Claim& one) { return one.MessageId == messageId; });
    storage_.Save(claims_);
}

void GiftClaims::Remember(Claim claim) {
    const auto given = FindClaim(claims_.Given, claim.MessageId);
    if (given == claims_.Given.end())
        claims_.Given.push_back(std::move(claim));
    else
        given->Names.insert(given->Names.end(), claim.Names.begin(), claim.Names.end());
    if (claims_.Given.size() > rememberedClaims) claims_.Given.erase(claims_.Given.begin());
}

// Does nothing if the player's document is about to be replaced: the gifts would be lost.
bool GiftClaims::Take() {
    if (answers_.empty() || player_.IsReplaced()) return false;
    std::vector<ItemAmount> gifts;
    for (Claim& claim : std::exchange(claims_.Open, {})) {
        const auto answer = answers_.find(claim.MessageId);
        if (answer == answers_.end()) {
            claims_.Open.push_back(std::move(claim));
            continue;
        }
        gifts.insert(gifts.end(), answer->second.begin(), answer->second.end());
        Remember(std::move(claim));
    }
    answers_.clear();
    storage_.Save(claims_);
    KorvanePlayerPrefs::WriteWithThisFrame();
    conversations_.NotifyClaimed(gifts);
    return !gifts.empty();
}
}  // namespace support
