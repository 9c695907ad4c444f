game_module(LINKS boot/configuration boot/di economy/items engine/draw engine/node foundation/console
                  foundation/log foundation/records foundation/text liveops/collections story/customization)
