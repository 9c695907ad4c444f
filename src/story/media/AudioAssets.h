// The music and the menu sounds of the whole game, as content lists them. Read when first needed.
#pragma once

struct FlowMusicDefinitions;
struct MenuSoundDefinitions;

struct IAudioAssets {
    virtual ~IAudioAssets() = default;
    virtual const FlowMusicDefinitions* GetFlowMusicDefinitions() const = 0;
    virtual const MenuSoundDefinitions* GetMenuSoundDefinitions() const = 0;
};

struct AudioAssets final : IAudioAssets {
    const FlowMusicDefinitions* GetFlowMusicDefinitions() const override;
    const MenuSoundDefinitions* GetMenuSoundDefinitions() const override;
};
