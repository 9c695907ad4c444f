game_module(LINKS boot/configuration cloud/content cloud/names cloud/requests cloud/sync cloud/users economy/items economy/lives engine/draw
                  engine/host foundation/files level/next persistence/settings persistence/store
            TESTS cloud/client)
