game_module(LINKS boot/di cloud/content cloud/downloads engine/assets engine/node foundation/events foundation/fibers
                  foundation/text
            TESTS engine/files)
