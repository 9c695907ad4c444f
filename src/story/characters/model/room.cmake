game_module(LINKS boot/di boot/lifecycle engine/draw engine/models engine/node foundation/events foundation/records
                  story/customizables story/customization/core)
