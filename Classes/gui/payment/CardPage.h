#pragma once

#include <span>
#include <string>
#include <vector>

#include "engine/widgets/Button.h"
#include "engine/widgets/EditBox.h"

// A telephone company whose scratch cards are taken.
struct CardCompany {
    const char* code;  // for the payment service
    const char* picture;
    const char* chosenPicture;
};

// The top-up screen's page for scratch cards: the companies, and once one is chosen, serial and PIN.
class CardPage : public Node {
public:
    static constexpr CardCompany vietnamese[]{{"VIETTEL", "img/viettel0_zq.png", "img/viettel1_zq.png"},
                                              {"MOBIFONE", "img/mobifone0_zq.png", "img/mobifone1_zq.png"},
                                              {"VINAPHONE", "img/vina0_zq.png", "img/vina1_zq.png"}};
    static constexpr CardCompany thai[]{{"truemoney", vietnamese[0].picture, vietnamese[0].chosenPicture},
                                        {"dtac", vietnamese[1].picture, vietnamese[1].chosenPicture},
                                        {"12call", vietnamese[2].picture, vietnamese[2].chosenPicture}};
    static constexpr CardCompany lao[]{
        {"ais", "img/napthe/card_ais1.png", "img/napthe/card_ais.png"},
        {"dtac", "img/napthe/card_dtac1.png", "img/napthe/card_dtac.png"},
        {"etl", "img/napthe/card_etl1.png", "img/napthe/card_etl.png"},
        {"laotelecom", "img/napthe/card_laotlc1.png", "img/napthe/card_laotlc.png"},
        {"truemoney", "img/napthe/card_true1.png", "img/napthe/card_true.png"},
        {"unitel", "img/napthe/card_unitel1.png", "img/napthe/card_unitel.png"},
    };

    void init(std::span<const CardCompany> companies = vietnamese);  // side by side, about the middle
    void initNapTienLao();  // in their place, a list of the Lao ones that the operator allows

private:
    std::shared_ptr<Button> buttonFor(const CardCompany& company);
    void addForm();
    void choose(const std::string& code);
    void onNapThe();

    struct Choice {
        CardCompany company;
        std::shared_ptr<Button> button;
    };
    std::vector<Choice> choices_;
    std::string type_;  // the chosen one's code
    std::shared_ptr<Node> note_, form_;
    std::shared_ptr<EditBox> serial_, pin_;
};
