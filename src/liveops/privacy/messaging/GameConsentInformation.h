// Takes the place of an external consent service: finds out from the game's own service whether the
// player must be asked, shows the game's own form, and stores the answer.
#pragma once
#include "IConsentInformation.h"
#include "UserMessagingPlatform.h"
#include "foundation/fibers/fiber.h"

struct ISystemInfo;
struct IViewPresentation;
struct IWebRequestFactory;

// Stores the answer under the standard names, where all advertising code looks for it.
class StoredConsent : public IUserConsentNativeBridge {
public:
    IConsentInformation::Status Status() const;
    std::string GetUserConsent() const override;

    void Store(const PurposesConsent& answer, const std::string& country);
    // If the player has answered, the answer stays, whichever country they are in now.
    void SetRequired(bool isRequired);
    Event<> Changed;
};

class GameConsentInformation : public IConsentInformation {
public:
    GameConsentInformation(StoredConsent& stored, IWebRequestFactory& web,
                           const ISystemInfo& systemInfo, IViewPresentation& viewPresentation)
        : stored_(stored),
          web_(web),
          systemInfo_(systemInfo),
          viewPresentation_(viewPresentation) {}

    void Update(bool tagForUnderAgeOfConsent, FormCallback callback) override;
    Status ConsentStatus() const override { return stored_.Status(); }
    void Load(std::function<void(std::unique_ptr<IConsentForm>, const std::optional<FormError>&)>
                  callback) override;

    bool IsAsking() const { return !asking_.IsTerminated(); }
    void StoreAnswer(const PurposesConsent& answer) const;

private:
    Routine FetchRequirement(FormCallback callback);

    StoredConsent& stored_;
    IWebRequestFactory& web_;
    const ISystemInfo& systemInfo_;
    IViewPresentation& viewPresentation_;
    Fiber asking_;
};
