#include "GameConsentInformation.h"

#include "AdConsentView.h"
#include "TcString.h"
#include "engine/host/facts.h"
#include "engine/web/web_request_factory.h"
#include "foundation/random/guid.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/links.h"
#include "foundation/time/date.h"
#include "persistence/device/ISystemInfo.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- the stored answer
namespace {
constexpr auto appliesKey = "IABTCF_gdprApplies", purposesKey = "IABTCF_PurposeConsents",
               countryKey = "IABTCF_PublisherCC", textKey = "IABTCF_TCString",
               recordKey = "IABTCF_UserConsentRecordId";
}  // namespace

IConsentInformation::Status StoredConsent::Status() const {
    using enum IConsentInformation::Status;
    if (!KorvanePlayerPrefs::HasKey(appliesKey)) return Unknown;
    if (!KorvanePlayerPrefs::GetInt(appliesKey)) return NotRequired;
    return KorvanePlayerPrefs::HasKey(recordKey) ? Obtained : Required;
}

std::string StoredConsent::GetUserConsent() const {
    if (Status() == IConsentInformation::Status::Unknown) return {};
    const ConsentDTO stored{.gdprApplies = KorvanePlayerPrefs::GetInt(appliesKey),
                            .PublisherCC = KorvanePlayerPrefs::GetString(countryKey),
                            .PurposeConsents = KorvanePlayerPrefs::GetString(purposesKey),
                            .TCString = KorvanePlayerPrefs::GetString(textKey),
                            .UserConsentRecordId = KorvanePlayerPrefs::GetString(recordKey)};
    return JsonSerializer::Encode(stored);
}

void StoredConsent::Store(const PurposesConsent& answer, const std::string& country) {
    KorvanePlayerPrefs::SetInt(appliesKey, 1);
    KorvanePlayerPrefs::SetString(purposesKey, answer.ToBinaryString());
    KorvanePlayerPrefs::SetString(countryKey, country);
    KorvanePlayerPrefs::SetString(
        textKey, MakeTcString(answer, country, hostFacts.language, DateTime::UtcNow()));
    KorvanePlayerPrefs::SetString(recordKey, NewGuid());
    KorvanePlayerPrefs::WriteAtFrameEnd();
    Changed.Raise();
}

void StoredConsent::SetRequired(bool isRequired) {
    using enum IConsentInformation::Status;
    if (Status() == Obtained || Status() == (isRequired ? Required : NotRequired)) return;
    KorvanePlayerPrefs::SetInt(appliesKey, isRequired);
    Changed.Raise();
}

// ---------------------------------------------------------------- whether the player must be asked
namespace {
struct ConsentRequirement {
    bool required = true;
    void Members(MemberList& m) { m("required", required); }
};
}  // namespace

// Once the player has answered, the service isn't asked again. So players can change their answer
// even if the service can't be reached.
void GameConsentInformation::Update(bool, FormCallback callback) {
    if (ConsentStatus() == Status::Obtained) return callback({});
    asking_.Start(FetchRequirement(std::move(callback)));
}

Routine GameConsentInformation::FetchRequirement(FormCallback callback) {
    const auto request = web_.CreateRequest(
        {.url = "service:/ads/consent?country=" + UrlEncode(systemInfo_.GetLocaleCountryCode())});
    while (!request->IsDone()) co_yield NextStep;
    const WebAnswer& answer = request->Answer();
    const auto told =
        JsonSerializer::Decode<ConsentRequirement>(answer.body, JsonSerializer::Strict);
    if (answer.IsSuccess() && told) {
        stored_.SetRequired(told->required);
        callback({});
    } else {
        callback(FormError{answer.status, answer.error.empty() ? "No answer" : answer.error});
    }
}

void GameConsentInformation::StoreAnswer(const PurposesConsent& answer) const {
    stored_.Store(answer, systemInfo_.GetLocaleCountryCode());
}

// ---------------------------------------------------------------- the form
namespace {
class GameConsentForm : public IConsentForm {
public:
    GameConsentForm(const GameConsentInformation& information, const StoredConsent& stored,
                    IViewPresentation& viewPresentation)
        : information_(information), stored_(stored), viewPresentation_(viewPresentation) {}
    void Show(FormCallback onDismissed) override { showing_.Start(Run(std::move(onDismissed))); }

private:
    Routine Run(FormCallback onDismissed) const {
        const Ref<AdConsentView> view = CreateView<AdConsentView>(AdConsentView::path);
        view->SetChosen(NativeUserConsentRepository(stored_).GetUserConsent().PurposesConsent);
        ViewAnswer<std::optional<PurposesConsent>> answer{{view->CloseClicked, std::nullopt}};
        answer.AnswerWith(view->Answered);
        co_yield ShowUntil(viewPresentation_, view, answer);
        if (const auto given = answer.ValueOr({})) information_.StoreAnswer(*given);
        onDismissed({});
    }

    const GameConsentInformation& information_;
    const StoredConsent& stored_;
    IViewPresentation& viewPresentation_;
    Fiber showing_;
};
}  // namespace

void GameConsentInformation::Load(
    std::function<void(std::unique_ptr<IConsentForm>, const std::optional<FormError>&)> callback) {
    callback(std::make_unique<GameConsentForm>(*this, stored_, viewPresentation_), {});
}
