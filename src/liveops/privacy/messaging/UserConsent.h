// What the player allows advertisers to do, purpose by purpose, in the standard format.
#pragma once
#include "foundation/records/members.h"

#include <array>

enum class ConsentStatus { GRANTED, DENIED };

struct PurposesConsent {
    // AdConsentView.json must have a switch for each purpose, in the same order. Otherwise, players
    // agree to something that they haven't chosen.
    static constexpr std::size_t count = 11;

    static PurposesConsent AllWithStatus(ConsentStatus status);
    static PurposesConsent AcceptAll() { return AllWithStatus(ConsentStatus::GRANTED); }
    static PurposesConsent DenyAll() { return AllWithStatus(ConsentStatus::DENIED); }
    // Reads a string such as "1011". Purposes that are missing, or aren't 1, are denied.
    static PurposesConsent FromBinaryString(std::string_view purposes);
    std::string ToBinaryString() const;

    std::size_t CountGranted() const;
    bool AllPurposesConsented() const { return CountGranted() == count; }

    std::array<ConsentStatus, count> Purposes;  // in the order of their numbers, which begin at 1
};

struct UserConsent {
    std::string PublisherCountryCode;
    PurposesConsent PurposesConsent = PurposesConsent::DenyAll();
    std::string TcString;  // the answer in the standard encoding, see TcString.h
    std::string UserConsentRecordId;
};
std::string ToText(const UserConsent& consent);

struct UserConsentError {
    int Code = 0;
    std::string Message;
};

struct UserConsentResult {
    static UserConsentResult Succeed(UserConsent consent) { return {true, std::move(consent), {}}; }
    static UserConsentResult Failed(UserConsentError error) {
        return {false, {}, std::move(error)};
    }

    bool Succeeded = false;
    UserConsent Consent;
    UserConsentError Error;
};
std::string ToText(const UserConsentResult& result);

// The stored answer, with the standard names.
struct ConsentDTO {
    int gdprApplies = 0;  // whether players must be asked
    std::string PublisherCC, PurposeConsents, PurposeLegitimateInterests, TCString,
        UserConsentRecordId;

    UserConsent ToUserConsent() const;
    void Members(MemberList& m);
};
