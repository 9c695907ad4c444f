game_module(LINKS boot/di engine/draw engine/models engine/node foundation/records foundation/text foundation/time
                  foundation/values story/characters/animation story/characters/model
                  story/rendering/looks)
