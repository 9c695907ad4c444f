#include "TcString.h"

#include "foundation/text/base64.h"
#include "foundation/time/date_helper.h"

#include <cstdint>

namespace {
class BitWriter {
public:
    void Add(std::uint64_t value, int bits) {
        while (bits-- > 0) {
            if (bitCount_++ % 8 == 0) bytes_ += '\0';
            if (value >> bits & 1) bytes_.back() |= char(0x80 >> (bitCount_ - 1) % 8);
        }
    }
    // Writes two letters, with A as 0. Anything that isn't a letter counts as an A.
    void AddLetters(std::string_view text) {
        for (std::size_t i = 0; i < 2; ++i) {
            const char letter = i < text.size() ? char(text[i] & ~0x20) : 'A';
            Add(letter >= 'A' && letter <= 'Z' ? std::uint64_t(letter - 'A') : 0, 6);
        }
    }
    const std::string& Bytes() const { return bytes_; }

private:
    std::string bytes_;
    int bitCount_ = 0;
};
}  // namespace

std::string MakeTcString(const PurposesConsent& consent, std::string_view country,
                         std::string_view language, DateTime answered) {
    constexpr int version = 2, policy = 4, purposes = 24;
    const auto tenths = std::uint64_t(DateHelper::GetUnixTimestampFromDateTime(answered) * 10);
    BitWriter text;
    text.Add(version, 6);
    text.Add(tenths, 36);  // created
    text.Add(tenths, 36);  // last updated
    text.Add(0, 12 + 12);  // id and version of the consent tool: not registered
    text.Add(1, 6);        // its first screen
    text.AddLetters(language);
    text.Add(0, 12);  // version of the vendor list: no vendor is named
    text.Add(policy, 6);
    text.Add(1, 1);   // only valid for this game
    text.Add(1, 1);   // the consent form has its own wording
    text.Add(0, 12);  // special features
    for (const ConsentStatus one : consent.Purposes) text.Add(one == ConsentStatus::GRANTED, 1);
    text.Add(0, purposes - int(PurposesConsent::count));
    text.Add(0, purposes);  // no legitimate interests
    text.Add(0, 1);         // purpose 1 was also asked for
    text.AddLetters(country);
    text.Add(0, 16 + 1);  // vendors with consent
    text.Add(0, 16 + 1);  // vendors with a legitimate interest
    text.Add(0, 12);      // publisher restrictions
    return ToBase64Url(text.Bytes());
}
