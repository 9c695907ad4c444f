#include "UserConsent.h"

#include "foundation/text/format.h"

#include <algorithm>

PurposesConsent PurposesConsent::AllWithStatus(ConsentStatus status) {
    PurposesConsent all{};
    all.Purposes.fill(status);
    return all;
}

PurposesConsent PurposesConsent::FromBinaryString(std::string_view purposes) {
    PurposesConsent consent = DenyAll();
    for (std::size_t i = 0; i < std::min(purposes.size(), count); ++i)
        if (purposes[i] == '1') consent.Purposes[i] = ConsentStatus::GRANTED;
    return consent;
}

std::string PurposesConsent::ToBinaryString() const {
    std::string text;
    for (const ConsentStatus one : Purposes) text += one == ConsentStatus::GRANTED ? '1' : '0';
    return text;
}

std::size_t PurposesConsent::CountGranted() const {
    return std::size_t(std::ranges::count(Purposes, ConsentStatus::GRANTED));
}

// ---------------------------------------------------------------- for the log
std::string ToText(const UserConsent& consent) {
    return Format(
        "User Consent Status\nAllPurposesConsented: {0}\nTcString: {1}\nUserConsentRecordId: {2}\n"
        "PublisherCountryCode: {3}",
        consent.PurposesConsent.AllPurposesConsented() ? "True" : "False", consent.TcString,
        consent.UserConsentRecordId, consent.PublisherCountryCode);
}

std::string ToText(const UserConsentResult& result) {
    return Format("UserConsentResult\nSucceeded: {0}\nError: {1}: {2}\nUserConsent: {3}",
                  result.Succeeded ? "True" : "False", result.Error.Code, result.Error.Message,
                  ToText(result.Consent));
}

// ---------------------------------------------------------------- the stored format
void ConsentDTO::Members(MemberList& m) {
    m("IABTCF_gdprApplies", gdprApplies);
    m("IABTCF_PublisherCC", PublisherCC);
    m("IABTCF_PurposeConsents", PurposeConsents);
    m("IABTCF_PurposeLegitimateInterests", PurposeLegitimateInterests);
    m("IABTCF_TCString", TCString);
    m("IABTCF_UserConsentRecordId", UserConsentRecordId);
}

// Where players don't have to be asked, everything is allowed.
UserConsent ConsentDTO::ToUserConsent() const {
    return {.PublisherCountryCode = PublisherCC,
            .PurposesConsent = gdprApplies ? PurposesConsent::FromBinaryString(PurposeConsents)
                                           : PurposesConsent::AcceptAll(),
            .TcString = TCString,
            .UserConsentRecordId = UserConsentRecordId};
}
