#include "practice/pages/Pages.h"

namespace practice {

namespace {

struct Text {
    const char* path;
    const char* title;
    const char* body;
};

constexpr Text rules[]{
    {"/luatchoi/rule/binh_rule.html", "Mậu Binh",
     "Mỗi người xếp 13 lá thành ba chi: 5, 5 và 3 lá. Chi trước không được yếu hơn chi sau, nếu không là "
     "binh "
     "lủng. Các chi được so lần lượt với từng người."},
    {"/luatchoi/lieng.html", "Liêng",
     "Mỗi người nhận 3 lá rồi lần lượt tố, theo hoặc úp bỏ. Từ mạnh đến yếu: sáp, liêng, ảnh, rồi tính "
     "điểm."},
    {"/luatchoi/rule/sam_rule.html", "Sâm",
     "Mỗi người nhận 10 lá. Chặn bài trước bằng bộ cùng loại và lớn hơn, không so chất. Ai hết bài trước thì "
     "thắng; ai báo Sâm phải đánh hết mà không bị chặn."},
    {"/luatchoi/rule/xito_rule.html", "Xì Tố",
     "Bài được chia dần đến 5 lá, sau mỗi lần chia là một vòng tố. Ai còn lại một mình, hoặc có bài mạnh "
     "nhất "
     "khi lật bài, thì thắng."},
    {"/luatchoi/rule/tala_rule.html", "Phỏm",
     "Ăn hoặc bốc một lá rồi đánh một lá, để ghép phỏm: từ ba lá cùng số, hoặc liền nhau cùng chất. Sau bốn "
     "vòng "
     "thì hạ bài; ai ù hoặc còn ít điểm nhất thì thắng."},
    {"/luatchoi/rule/chan_rule.html", "Chắn",
     "Ghép bài thành chắn (hai quân giống hệt nhau) và cạ (cùng số, khác chất). Ai tròn bài với ít nhất sáu "
     "chắn thì ù, rồi xướng cước."},
    {"/luatchoi/rule/xoso_rule.html", "Xổ số",
     "Chọn số và đặt Gold trước giờ quay. Số trúng được trả thưởng khi có kết quả."},
    {"/luatchoi/rule/bongda_rule.html", "Bóng đá",
     "Chọn trận, chọn cửa và đặt Gold. Cược thắng được trả theo tỷ lệ khi trận đấu kết thúc."},
    {"/luatchoi/dieukhoan.html", "Điều khoản",
     "Đây là phòng tập. Gold ở đây chỉ để chơi thử, không đổi được ra tiền và mất đi khi phòng tập đóng."},
};

constexpr struct {
    const char* time;
    Text text;
} posts[]{
    {"2026-03-02 09:00:00",
     {"/tintuc/2.html", "Vòng quay may mắn chờ bạn ở lần đăng nhập đầu tiên",
      "Mỗi tài khoản được một lượt quay. Thưởng bạn bè và thưởng online được cộng thêm."}},
    {"2026-03-01 08:00:00",
     {"/tintuc/1.html", "Phòng tập mở cửa",
      "Đăng nhập bằng tên và mật khẩu bất kỳ, chọn một trò chơi và ngồi vào bàn."}},
};

void publish(Site& site, const Text& text) {
    site.serve(site.places.pagesHost + text.path,
               article(text.title, "<p>" + std::string(text.body) + "</p>"));
}

}  // namespace

void enterReadingPages(Site& site) {
    for (const Text& text : rules) publish(site, text);

    const std::string& host = site.places.pagesHost;
    const std::string bareHost = host.substr(host.find("//") + 2);  // links have no scheme
    std::vector<json::Object> list;
    for (const auto& [time, text] : posts) {
        publish(site, text);
        list.push_back({{"id", std::to_string(list.size() + 1)},
                        {"title", text.title},
                        {"time", time},
                        {"link", bareHost + text.path}});
    }
    const std::string news = host + "/tintuc.json";
    site.updateInformation.add("url_news", news);
    site.serve(news, {json::Object::Part(list).text()});
}

}  // namespace practice
