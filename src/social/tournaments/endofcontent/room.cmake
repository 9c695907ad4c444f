game_module(LINKS board/level boot/configuration boot/di cloud/accounts cloud/content cloud/requests cloud/themes
                  economy/grants economy/items foundation/fibers level/end level/next level/session liveops/entrypoints
                  liveops/features persistence/settings persistence/store rewards/core social/tournaments/attempts
                  social/tournaments/common story/episodes/model ui/languages
            TESTS cloud/client)
