// Version labels, and the links to the legal pages.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"

// Base of components that write a version into the Text next to them.
class VersionLabel : public ComponentLifecycleBroadcaster {
protected:
    void Show(const std::string& text) const;
};

class BuildVersionLabel : public VersionLabel {
public:
    void OnEnabled() override;
};

struct ConfigVersionLabel : VersionLabel {
    void SetVersion(int version) const;
};

struct LevelDatabaseRevisionLabel : VersionLabel {
    void SetRevision(int revision) const;
};

struct ContentManifestVersionLabel : VersionLabel {
    void SetRevision(const std::string& revision) const;
};

// For buttons on the same node or below, which call "ShowPrivacyPolicy" and "ShowTermsOfService".
class PrivacyPolicy : public Component {
public:
    void Actions(ActionList& a) override;
    static void ShowPrivacyPolicy();
};

class TermsOfService : public Component {
public:
    void Actions(ActionList& a) override;
    static void ShowTermsOfService();
};
