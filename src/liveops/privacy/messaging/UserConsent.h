// What a player allows those who show ads, purpose by purpose, as all of that trade store it.
#pragma once
#include "foundation/records/members.h"

#include <array>

enum class ConsentStatus { GRANTED, DENIED };

struct PurposesConsent {
    static constexpr std::size_t count = 11;

    static PurposesConsent AllWithStatus(ConsentStatus status);
    static PurposesConsent AcceptAll() { return AllWithStatus(ConsentStatus::GRANTED); }
    static PurposesConsent DenyAll() { return AllWithStatus(ConsentStatus::DENIED); }
    // "1011": what isn't named, or isn't a 1, is denied.
    static PurposesConsent FromBinaryString(std::string_view purposes);
    std::string ToBinaryString() const;

    std::size_t Granted() const;
    bool AllPurposesConsented() const { return Granted() == count; }

    std::array<ConsentStatus, count> Purposes;  // in the order of their numbers, which begin at 1
};

struct UserConsent {
    std::string PublisherCountryCode;
    PurposesConsent PurposesConsent = PurposesConsent::DenyAll();
    std::string TcString;  // all of it in one text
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

// What is stored, under the names that everybody uses for it.
struct ConsentDTO {
    int gdprApplies = 0;  // whether players must be asked
    std::string PublisherCC, PurposeConsents, PurposeLegitimateInterests, TCString,
        UserConsentRecordId;

    UserConsent ToUserConsent() const;
    void Members(MemberList& m);
};
